using System.Globalization;
using System.Linq;
using System.Text;
using ClientLogic.Common.Base;
using ClientLogic.NetPacket;

namespace Server;

/// <summary>New names, and looks at other characters.</summary>
static class Names
{
    /// <summary>Every gap is one blank, so that two names that look alike are the same.</summary>
    public static string Tidy(string typed) => string.Join(' ', typed.Split((char[]?)null, System.StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Whether one can see all of it. Names stand within other texts, whose markup begins with "&lt;".</summary>
    public static bool IsReadable(string name) => name != "" && name.EnumerateRunes().All(rune => Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Surrogate or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned)
        && rune.Value is not ('<' or '>' or 0x34F or 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFD or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF)));

    [On(Cmd.CMD_RENAME)]
    static void Rename(Player player, Request request)
    {
        string name = Tidy(request.Text);
        Player.Check(Encoding.UTF8.GetByteCount(name) <= Login.LongestName && IsReadable(name) && StringChecker.Instance.Check(CHECK_TYPE.CHK_CHAR_NAME, name),
            GameError.ERR_CHAR_NAME_INVALID2);
        Player.Check(player.World.Store.TakeName(player.Id, name), GameError.ERR_CHAR_EXIST_SAME);
        player.Character.Name.SetString(name);
        player.Answer(Reply.CMD_RE_CHAR_NAME, name);
    }

    /// <summary>A tapped row of the ranks.</summary>
    [On(Cmd.CMD_FIND_OTHER_INFO)]
    static void LookAt(Player player, Request request)
    {
        long guid = request.Long(0);
        var ids = player.World.Store.Read("SELECT id FROM player WHERE guid = $1", r => r.GetInt64(0), guid);
        Player.Check(ids.Count == 1);
        var other = player.World.Find(ids[0]);
        player.Tell<PDOtherPlayerInfoResult>(PacketId.PE_GET_OTHER_PLAYER_INFO_RESULT_SC, b =>
        {
            (b.CharGUID, b.Level) = (guid, (ushort)other.Character.Level);
            b.CharName.SetString(other.Name);
            b.EquipBox.CopyFrom(other.Worn);
            // for a level of 0 the client would put in its own player's
            for (int place = 0; place < 8; place++) b.EquipBox.EquipBoxInfo.SetLevel(place, System.Math.Max(1, other.Worn.EquipBoxInfo.GetLevel(place)));
            b.RunData.BabyList.CopyFrom(other.Progress.BabyList);
            b.RunData.BabyCombatList.CopyFrom(other.Progress.BabyCombatList);
            b.RunData.TalentData.CopyFrom(other.Progress.TalentData);
            b.RunData.BuildList.CopyFrom(other.Buildings);
            if (player.World.Store.Read("SELECT id FROM player WHERE id = $1 AND account IS NULL", r => r.GetInt64(0), other.Id).Count > 0)
                Ranks.Furnish(b, other.Progress.GetWeeksInfo(false, 0).CurStage - 1);
        });
    }
}
