namespace ClientLogic.Logic;

public sealed partial class ChatLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 1;
}

public sealed partial class MailLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 3;
}

public sealed partial class NPCLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 4;
}

public sealed partial class RankLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 5;
}

public sealed partial class CarnivalLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 6;
}
