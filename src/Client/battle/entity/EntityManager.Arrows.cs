using System;

// An arrow at the border of the screen for everybody who is off it.
public sealed partial class EntityManager
{
    GameObject? arrowTip;

    public void Init() => arrowTip = Resources.Load<GameObject>("Game/UI/ArrowTip");

    protected override void Update()
    {
        for (int i = m_EntityList.Count - 1; i >= 0; i--)
        {
            var e = m_EntityList[i];
            if (!e || e.IsOnLineEntity || e.IsTombstone || e.Type == EntityType.PartBody) continue;
            if (!e.arrow)
            {
                if (!arrowTip) Init();
                if (!arrowTip) return;
                e.arrow = arrowTip.Instantiate(GameNode.m_HP);
                GameTools.SetParentNormal(e.arrow, GameNode.m_HP);
            }
            PlaceArrow(e.arrow, e);
        }
    }

    void PlaceArrow(GameObject arrow, EntityBase e)
    {
        if (!Self) return;
        var at = Vector2.Zero;
        if (e.GameObject.ActiveInHierarchy)
        {
            // far away only the direction counts
            var d = e.position - Self.position;
            if (d.Length() > 40) d *= 40 / d.Length();
            at = Border(Com.Core.Facade.CameraMgr.WorldToUIPoint(Self.position + d), Screen.Width, Screen.Height);
        }
        arrow.Active = at != Vector2.Zero;
        if (!arrow.Active) return;
        arrow.RectTransform.AnchoredPosition = at;
        arrow.Transform.LocalEulerAngles = new(0, 0, MathF.Atan2(at.Y, at.X) * 180 / MathF.PI - 90);
    }

    /// <summary>The point of the border in the direction of a point outside; zero for one inside.</summary>
    internal static Vector2 Border(Vector2 p, float w, float h)
    {
        bool wide = MathF.Abs(p.X) > w / 2, tall = MathF.Abs(p.Y) > h / 2;
        if (!wide && !tall) return Vector2.Zero;
        float share = MathF.Min(wide ? w / 2 / MathF.Abs(p.X) : 1, tall ? (h - 4) / 2 / MathF.Abs(p.Y) : 1);
        return p * share;
    }
}
