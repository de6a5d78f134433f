using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Titles with a text below that show in a battle, one at a time: skills learned, events of a room.</summary>
public sealed class TipsManager
{
    const string Plate = "Game/UI/TipsOne";

    readonly Queue<(string Title, string Text)> mCacheList = new();
    TipsCtrl? mTipsCtrl;
    int tipsCount;
    float? lifted;
    float foot;

    /// <param name="Ismust">Takes the place of the one that shows.</param>
    public void Show(string value1, string value2, bool Ismust = false)
    {
        tipsCount++;
        if (tipsCount == 1) { ShowMust(Plate, value1, value2); return; }
        mCacheList.Enqueue((value1, value2));
        if (!Ismust) return;
        if (mTipsCtrl) mTipsCtrl.GameObject.Destroy();
        CanShowNext();
    }

    /// <summary>A window has room for them at that height; without it they go back to the foot.</summary>
    public void Lift(float? to)
    {
        lifted = to;
        if (mTipsCtrl) mTipsCtrl.Transform.LocalPosition = mTipsCtrl.Transform.LocalPosition with { Y = lifted ?? foot };
    }

    public void ShowSkill(int skillId, bool Ismust = false)
    {
        int level = GameLogic.Self ? GameLogic.Self.GetSkillLevel(skillId, 1) : 1;
        var args = LocalModelManager.Instance.Skill_skill.GetBeanById(skillId)?.ArgsDescText?.GetValueOrDefault(level) ?? [];
        Show(LanguageManager.GetSkillName(skillId), LanguageManager.GetSkillDesc(skillId, args), Ismust);
    }

    /// <summary>The one that shows begins to fade, or is gone: the next may come.</summary>
    public void CanShowNext()
    {
        if (tipsCount < 1) return;
        tipsCount--;
        if (mCacheList.TryDequeue(out var next)) ShowMust(Plate, next.Title, next.Text);
    }

    /// <summary>Something that everybody celebrates: nothing else is told meanwhile. Above the middle of the room or below it, it hides neither the hero nor what he is to see.</summary>
    public void Proclaim(string value1, string value2 = "", Vector3? sight = null)
    {
        Clear();
        tipsCount++;
        ShowMust("Game/UI/Ribbon", value1, value2);
        if (Room(-foot) > Room(foot)) mTipsCtrl!.Transform.LocalPosition = mTipsCtrl.Transform.LocalPosition with { Y = -foot };

        float Room(float height) => MathF.Min(Far(GameLogic.Self ? GameLogic.Self.position : null, height), Far(sight, height));
        static float Far(Vector3? place, float height) => place is { } one ? MathF.Abs(Utils.WorldToUIPoint(one).Y - height) : float.MaxValue;
    }

    void ShowMust(string template, string value1, string value2)
    {
        mTipsCtrl = ResourceManager.Load<GameObject>(template)!.Instantiate(GameNode.m_Tips).GetComponent<TipsCtrl>();
        mTipsCtrl!.Init(value1, value2);
        foot = mTipsCtrl.Transform.LocalPosition.Y;
        Lift(lifted);
    }

    public void Clear()
    {
        GameTools.DestroyChildren(GameNode.m_Tips);
        mCacheList.Clear();
        tipsCount = 0;
    }
}
