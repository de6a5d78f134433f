using System;
using System.Collections.Generic;

namespace ClientLogic.Common.Base;

public enum CHECK_TYPE : byte { INVALID_CHECK_TYPE, CHK_CHAR_NAME, CHK_CHAT_CONT, CHECK_NUM }

/// <summary>Finds forbidden words in what players type. A kind without rules forbids nothing but the empty text.</summary>
public sealed class StringChecker
{
    /// <summary>Knows the forbidden names.</summary>
    public static StringChecker Instance
    {
        get
        {
            if (field != null) return field;
            field = new();
            field.LoadRules(CHECK_TYPE.CHK_CHAR_NAME, LogicClientConfig.Instance.GetTable("StringCheckerName"), false);
            return field;
        }
    }
    readonly List<string>?[] m_RuleList = new List<string>?[(int)CHECK_TYPE.CHECK_NUM];

    /// <summary>Takes the column "Rule" of a table.</summary>
    public void LoadRules(CHECK_TYPE CheckType, ConfigBase.ConfigTable? RuleTable, bool IsAppend)
    {
        if (!IsAppend) CleanUp(CheckType);
        if (RuleTable == null) return;
        foreach (var row in RuleTable.AllData) AddRule(CheckType, row.GetString("Rule"));
    }

    /// <summary>Some characters cannot stand in a table and are written as words in brackets.</summary>
    public bool AddRule(CHECK_TYPE CheckType, string? Rule) => Rule switch
    {
        null => false,
        "[竖杠]" => DoAddRule(CheckType, "|"),
        "[回车]" => DoAddRule(CheckType, "\n") && DoAddRule(CheckType, "\r\n"),
        "[空格]" => DoAddRule(CheckType, " "),
        "[TAB]" => DoAddRule(CheckType, "\t"),
        "[井号]" => DoAddRule(CheckType, "#"),
        _ => DoAddRule(CheckType, Rule.ToLowerInvariant()),
    };

    bool DoAddRule(CHECK_TYPE CheckType, string inputstr)
    {
        if (inputstr == "") return false;
        var rules = m_RuleList[(int)CheckType] ??= new();
        if (!rules.Contains(inputstr)) rules.Add(inputstr);
        return true;
    }

    /// <summary>Forgets the rules of one kind, or of all.</summary>
    public void CleanUp(CHECK_TYPE check_type)
    {
        if (check_type < CHECK_TYPE.CHECK_NUM) m_RuleList[(int)check_type] = null;
        else Array.Clear(m_RuleList);
    }

    /// <summary>Whether the text may be used.</summary>
    public bool Check(CHECK_TYPE CheckType, string? Str) => Check(CheckType, Str, out _);

    public bool Check(CHECK_TYPE CheckType, string? input, out string? InvalidWorld)
    {
        InvalidWorld = null;
        if (string.IsNullOrEmpty(input)) return false;
        var text = input.ToLowerInvariant();
        InvalidWorld = m_RuleList[(int)CheckType]?.Find(rule => text.Contains(rule, StringComparison.Ordinal));
        return InvalidWorld == null;
    }

    /// <summary>Puts stars over the forbidden words.</summary>
    public void CheckAndReplace(CHECK_TYPE check_type, ref string str)
    {
        if (string.IsNullOrEmpty(str) || m_RuleList[(int)check_type] is not { } rules) return;
        var text = str.ToLowerInvariant();
        foreach (var rule in rules)
            if (text.Contains(rule, StringComparison.Ordinal)) str = str.Replace(rule, new string('*', rule.Length), StringComparison.OrdinalIgnoreCase);
    }
}
