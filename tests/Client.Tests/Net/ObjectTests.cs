using System;
using ClientLogic;
using ClientLogic.GameCommon;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;

/// <summary>What the client knows of a scene's objects, and of those who talk in it.</summary>
public sealed class ObjectTests : IDisposable
{
    readonly Errors errors = new();
    readonly LogicClient client = LogicClient.GetSingleton();
    public void Dispose() => errors.Dispose();

    [Fact]
    public void LifeComesInBars()
    {
        var monster = new ClientMonster();
        monster.SetMaxHP(100);
        monster.SetCurHP(40);
        monster.SetStoreHP(2);
        monster.SetMaxStoreHP(3);
        Assert.Equal((240L, 400L, 0.6f), (monster.GetRealHP(), monster.GetRealMaxHP(), monster.GetHPPct()));
        monster.SetStoreHP(-5);
        Assert.Equal((40L, false), (monster.GetRealHP(), monster.IsDie()));

        monster.SetPos(new POS(1, 2), false);
        monster.OnMoveTo(new POS(5, 5), new POS(1, 1));
        Assert.Equal((0f, true), (monster.GetPos().X, monster.IsMoving()));
        monster.OnMoveEnd(new POS(5, 5), true);
        Assert.Equal((5f, false), (monster.GetPos().X, monster.IsMoving()));

        var data = new PDNewMonster { BaseInfo = { TemplateID = 123456789 } };
        monster.CleanUp();
        monster.LoadData(data);
        Assert.False(monster.IsValid());
        var player = new ClientPlayer();
        player.SetWorldID(1);
        Assert.False(player.IsCrossServer());
        player.SetLocalWorldID(2);
        Assert.True(player.IsCrossServer());
    }

    [Fact]
    public void ObjectsByIdAndType()
    {
        var box = new LogicObjBox();
        var monster = (ClientMonster)box.NewClientObj(OBJ_TYPE.OBJ_MONSTER)!;
        monster.SetCharGUID(7);
        var shown = box.NewClientObj(OBJ_TYPE.OBJ_DISPLAY_BOX)!;
        shown.SetCharGUID(8);
        box.RegisterClientObj(monster);
        box.RegisterClientObj(shown);
        Assert.Equal((monster, monster, null, null), (box.GetClientMonster(7), box.GetClientLogicObj(7), box.GetClientPlayer(7), box.GetClientLogicObj(8)));
        Assert.Null(box.NewClientObj(OBJ_TYPE.OBJ_ROBOT_PLAYER));
        box.UnRegisterClientObj(monster);
        box.DeleteClientObj(monster);
        Assert.Same(monster, box.NewClientObj(OBJ_TYPE.OBJ_MONSTER));
    }

    [Fact]
    public void PropertiesByNumberAndName()
    {
        static string Of(PropertyInfo? p) => p == null ? "none" : $"{p.Type} {p.MaxType} {p.TypeSize} {p.PtrOffset} {p.Name}";
        Assert.Equal(("69 1 4 270 生命", "69 1 4 270 HP"), (Of(GamePropertyHelper.GetBasePropertyInfo("HP")), Of(GamePropertyHelper.GetBasePropertyInfo("生命"))));
        Assert.Equal(("77 -1 1 289 logicobj详细属性结束", "none"), (Of(GamePropertyHelper.GetBasePropertyInfoByInt(77)), Of(GamePropertyHelper.GetBasePropertyInfoByInt(78))));
        Assert.Equal(("0 -1 4 0 经验值", "none"), (Of(GamePropertyHelper.GetPlayerPropertyInfo("Exp")), Of(GamePropertyHelper.GetPlayerPropertyInfo("EXP"))));
        Assert.Equal(("11 -1 4 44 VIP等级", "-1 -1 -1 -1 "), (Of(GamePropertyHelper.GetAllPropertyInfo("VIP_LEVEL")), Of(GamePropertyHelper.GetAllPropertyInfo("?"))));
    }

    [Fact]
    public void MessagesLeaveByTheirText()
    {
        var chat = client.GetLogicBox().GetLogic<ChatLogic>(1);
        var list = chat.GetChatList((byte)CHAT_TYPE.CHAT_VOICE_LIVE)!;
        for (int i = 0; i < 4; i++)
        {
            var message = new PDChat { Index = i };
            message.SetMsg(i % 2 == 0 ? "buy gold" : "hello");
            list.Add(message);
        }
        chat.RemoveMsg("gold");
        Assert.Equal((2, 1, 3), (list.GetSize(), list[0].Index, list[1].Index));
        Assert.Null(chat.GetChatList((byte)CHAT_TYPE.CHAT_NUM));
        Assert.Equal((null, -1), (chat.GetChat(-1), chat.GetChat(5)!.Index));
        chat.OnChat_Request(0, "nobody hears it", 0, "", "");
        chat.CleanUp();
        Assert.True(list.IsEmpty());
    }

    /// <summary>Nobody answers in this game, so a name is asked for once and never told.</summary>
    [Fact]
    public void UnknownNamesAreAskedForOnce()
    {
        var logic = client.GetLogicBox().GetLogic<BaseLogic>(0);
        logic.RequestCharName(5, (_, _) => Assert.Fail("nobody knows"));
        logic.RequestCharName(5, null);
        Assert.Equal("", logic.GetCharNameByGUID(5));
        logic.LockObj_Request(uint.MaxValue);
        logic.OnLeaveScene(1);
    }
}
