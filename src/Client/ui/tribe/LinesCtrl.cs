using System.Collections.Generic;

/// <summary>A text line by line, each with a mark before it.</summary>
public sealed class LinesCtrl : Component
{
    public GameObject AttrCopyItem;

    readonly List<GameObject> rows = new();

    public void Show(string text)
    {
        string[] lines = text.Split('\n');
        AttrCopyItem.Active = false;
        while (rows.Count < lines.Length) rows.Add(AttrCopyItem.Instantiate(Transform));
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].Active = i < lines.Length;
            if (rows[i].Active) rows[i].GetComponentInChildren<Text>()!.Value = lines[i];
        }
    }
}
