/// <summary>A page that only tells what is to come. Its template names the texts.</summary>
public class PlainPageCtrl : MediatorCtrlBase
{
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";
    public Text Text_Title, Text_Content;

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell(Title);
        Text_Content.Value = Tell(Content);
    }
}
