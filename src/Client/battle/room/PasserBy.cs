using System;
using System.Collections.Generic;

/// <summary>Somebody who goes his own way behind the back wall. Halfway he stops, and has a word for whoever looks up; none comes twice in a run.</summary>
public sealed class PasserBy : Component
{
    const float Behind = 1.1f, Beyond = 1.6f, StopAt = .37f, Aside = 2.05f;
    const int First = 3, Away = 22, Talk = 4;

    /// <summary>Cells a second.</summary>
    public float pace = 1;
    /// <summary>His texts are "PasserBy_", this, and a number from 1 on.</summary>
    public string words = "";
    public Animation figure;
    public Text speech;
    /// <summary>Beside his head, away from the gate and its sign; its tip points at him.</summary>
    public GameObject bubble;
    public RectTransform tip;

    protected override void OnEnable()
    {
        bubble.Active = false;
        StartRoutine(Walk());
    }

    IEnumerator<Wait> Walk()
    {
        var ground = Transform.Parent!.GetComponent<Ground>()!;
        float side = ground.Cells.X / 2, row = ground.Cells.Y / 2 + Behind;
        int way = Rng.Int(0, 2) * 2 - 1;
        Transform.LocalPosition = new(-way * (side + Beyond), 0, row);
        for (float rest = First; ; rest = Away, way = -way)
        {
            figure.Play("Idle");        // a wide window shows him there
            yield return Wait.Seconds(rest + Rng.Int(0, 4));
            foreach (float goal in new[] { -way * side * StopAt, way * (side + Beyond) })
            {
                figure.Transform.LocalEulerAngles = new(0, way * 90, 0);
                figure.Play("Run");
                while ((goal - Transform.LocalPosition.X) * way > 0)
                {
                    Transform.LocalPosition += new Vector3(way * pace * Time.Delta, 0, 0);
                    yield return Wait.Frame;
                }
                if (goal * way > 0) break;
                // his words would stand behind the pause, a boss's bar or the wave
                var untold = GameLogic.Hold.BattleData.Memory.drawn.Once($"PasserBy_{words}", All);
                if (untold.Count == 0 || way < 0 || BattleLevelWaveCtrl.IsShown || GameLogic.Hold.BattleData.GetBossHPPercent() > 0 || GameLogic.Release.Mode.RoomGenerate is { } room && room.IsBossMap()) continue;
                figure.Transform.LocalEulerAngles = new(0, 180, 0);
                figure.Play("Call");
                int word = untold[Rng.Int(0, untold.Count)];
                untold.Remove(word);
                speech.Value = Tell($"PasserBy_{words}_{word}");
                bubble.Transform.LocalPosition = bubble.Transform.LocalPosition with { X = -way * Aside };
                tip.AnchoredPosition = tip.AnchoredPosition with { X = way * MathF.Abs(tip.AnchoredPosition.X) };
                bubble.Active = true;
                yield return Wait.Seconds(Talk);
                bubble.Active = false;
            }
        }
    }

    List<int> All()
    {
        var all = new List<int>();
        while (LanguageManager.Instance.ContainsTID($"PasserBy_{words}_{all.Count + 1}")) all.Add(all.Count + 1);
        return all;
    }
}
