using TableTool;

namespace Server;

/// <summary>What won rooms pay. The client has no part in it.</summary>
static class Pay
{
    public static Room_payModel Rooms => field ??= new();
    public static Chapter_payModel Chapters => field ??= new();
}
