/*
 * Checks how notifications reach mediators and commands, and how proxies are kept by name. Window
 * tells each call it gets to the shared list Told, which Heard reads and empties, and may run an
 * action while it handles a notification.
 */
using System.Collections.Generic;

public class MvcTests : EngineTest
{
    class Window(string name, System.Action? then = null, params string[] interests) : Mediator
    {
        public override string Name => name;
        public override List<string> ListNotificationInterests() => [.. interests];
        public override void HandleNotification(Notification n) { Told.Add($"{name}:{n.Name}:{n.Body}"); then?.Invoke(); }
        public override void OnRegister() => Told.Add($"{name}+");
        public override void OnRemove() => Told.Add($"{name}-");
    }

    class Open : Command
    {
        public override void Execute(Notification n) => Told.Add($"open:{n.Body}:{n.SkillLevel}");
    }

    [Fact]
    public void TheInterestedHearInOrder()
    {
        // While the first round runs, this removes b, which then hears nothing, and adds d, which
        // hears only from the next round on. Naming an interest twice still brings one call.
        Mvc.Register(new Window("a", () => { Mvc.RemoveMediator("b"); Mvc.Register(new Window("d", null, "go")); }, "go", "go"));
        Mvc.Register(new Window("b", null, "go"));
        Mvc.Register(new Window("c", null, "go"));
        Mvc.Register(new Window("c", null, "other"));       // the name is taken
        Assert.Equal("a+ b+ c+", Heard());
        Mvc.Send("go", 1);
        Assert.Equal("a:go:1 b- d+ c:go:1", Heard());
        Mvc.Send("go", 2);
        Assert.Equal("a:go:2 c:go:2 d:go:2", Heard());
        Mvc.Commands["go"] = typeof(Open);
        Mvc.Send("go", 3, skillLevel: 4);
        Mvc.Send("other");
        // The command takes the notification in place of the mediators. Nobody hears the other
        // one, as the second c was refused.
        Assert.Equal("open:3:4", Heard());
    }

    [Fact]
    public void ProxiesReplaceEachOther()
    {
        Mvc.Register(new Proxy("p", 1));
        // Unlike a mediator, a later proxy takes the name over.
        Mvc.Register(new Proxy("p", 2));
        Assert.Equal(2, Mvc.GetProxy("p")!.Data);
        Mvc.RemoveProxy("p");
        Assert.Null(Mvc.GetProxy("p"));
    }
}
