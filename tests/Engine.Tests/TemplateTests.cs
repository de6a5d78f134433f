using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

public enum Mood { Calm, Wild }

/// <summary>A window's controller as the game writes them.</summary>
public class Panel : Component
{
    public Text Title;
    public Image? Icon;
    public List<Cell> Rows;
    public Cell[]? Spare;
    public GameObject? Item;
    public Mood Mood;
    public float[]? Speeds;
    public string? Found { get; private set; }
    protected override void Awake() => Found = $"{Title.Value} {Rows.Count}";
}

public class Cell : Component
{
    public Text? label;
    public Color Tint = Color.White;
    public Panel? Owner { get; set; }
}

public class TemplateTests : EngineTest
{
    readonly string folder = Directory.CreateTempSubdirectory("vodra").FullName;

    void Write(string path, string text)
    {
        // packaged names are in small letters
        string file = Path.Combine(folder, "content", path.ToLowerInvariant() + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    void Start()
    {
        Write("Scenes/Main", "<Node anchor=\"stretch\"><Canvas/></Node>");
        Host.Start(typeof(Panel).Assembly, Path.Combine(folder, "content"), Path.Combine(folder, "data"));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, true);
    }

    const string Row = """<Node size="200,40"><Cell tint="#FF0000"/><Node name="label"><Text value="row"/></Node></Node>""";
    const string Window = """
        <Node anchor="stretch">
          <Panel item="UI/Row" mood="wild" speeds="1,2.5"/>
          <Node name="Head" at="0,-20" anchor="Top" size="300,50" pivot=".5,1"><Node name="Title"><Text value="Shop"/></Node></Node>
          <Node name="Rows">
            <Use template="UI/Row" name="first" owner="@Shop"/>
            <Use template="ui/row" name="second" tint="#00FF00" at="0,-40"><Node name="label"><Text value="changed"/></Node></Use>
          </Node>
        </Node>
        """;

    [Fact]
    public void FieldsFindTheirNodesBeforeAwake()
    {
        Write("UI/Row", Row);
        Write("UI/Shop", Window);
        Write("UI/Sale", """<Node base="UI/Shop"><Panel mood="Calm"/><Node name="Head"><Node name="Title"><Text value="Sale"/></Node></Node><Node name="Icon" size="9,9"><Image/></Node><Node name="Rows"><Use template="UI/Row"/></Node></Node>""");
        Start();
        var panel = Resources.Load<GameObject>("UI/Shop")!.Instantiate(GameObject.Find("Main")!.Transform).GetComponent<Panel>()!;
        Assert.Equal("Shop 2", panel.Found);
        Assert.Equal(["row", "changed"], panel.Rows.Select(r => r.label!.Value));
        Assert.Equal([new Color(1, 0, 0), new Color(0, 1, 0)], panel.Rows.Select(r => r.Tint));
        Assert.Equal((Mood.Wild, 2.5f), (panel.Mood, panel.Speeds![1]));
        Assert.Equal(new(360, 1260), new Vector2(panel.Title.Transform.Parent!.Position.X, panel.Title.Transform.Parent.Position.Y));
        Assert.Null(panel.Icon);
        // the template itself never wakes, and references stay inside each copy
        Assert.Null(panel.Item!.GetComponent<Cell>()!.Owner);
        Assert.Same(panel, panel.Rows[0].Owner);
        Assert.Equal("Row", panel.Item.Name);

        var sale = Resources.Load<GameObject>("UI/Sale")!.Instantiate().GetComponent<Panel>()!;
        Assert.Equal(("Sale 3", Mood.Calm, true), (sale.Found, sale.Mood, sale.Icon));
        Assert.Equal("Shop", panel.Title.Value);
    }

    [Fact]
    public void AFileIsLoadedOnceWithOrWithoutTheFolderOfItsKind()
    {
        Directory.CreateDirectory(Path.Combine(folder, "content", "sound"));
        File.WriteAllBytes(Path.Combine(folder, "content", "sound", "bell.sound"), SoundFile.Bytes(1, false, false, false, 1, 0, []));
        Start();
        var bell = Resources.Load<AudioClip>("bell");
        Assert.NotNull(bell);
        Assert.Same(bell, Resources.Load<AudioClip>("Sound/Bell"));
        Resources.Drop("sound/bell.sound");
        Assert.NotSame(bell, Resources.Load<AudioClip>("bell"));
    }

    [Fact]
    public void WhatIsMissingIsReportedOnce()
    {
        Start();
        Assert.Null(Resources.Load<GameObject>("UI/None"));
        Assert.Null(Resources.Load<GameObject>("ui/none"));
        Assert.StartsWith("Error: there is no GameObject UI/None", Assert.Single(Errors.Take()));

        // a small package: some files come later, and clips are never files of their own
        Resources.Expected = place => place == "ui/later.xml";
        Assert.Null(Resources.Load<GameObject>("UI/Later"));
        Assert.Null(Resources.Load<AnimationClip>("UI/Clips/Down"));
        Resources.Expected = null;
        Assert.StartsWith("Error: there is no AnimationClip UI/Clips/Down", Assert.Single(Errors.Take()));
    }

    [Theory]
    [InlineData("<Node><Pane/></Node>", "there is no component Pane")]
    [InlineData("<Node><Cell tnt=\"1\"/></Node>", "Cell has no field tnt")]
    [InlineData("<Node><Cell tint=\"rad\"/></Node>", "\"rad\" is no Color")]
    [InlineData("<Node at=\"left\"/>", "at cannot be \"left\" here")]
    [InlineData("<Node><Cell owner=\"@Nobody\"/></Node>", "no node \"Nobody\" is a Panel")]
    [InlineData("<Node><Image sprite=\"icons/none\"/></Node>", "there is no Sprite icons/none")]
    [InlineData("<Node><Use template=\"UI/None\"/></Node>", "there is no template UI/None")]
    [InlineData("<Node><Panel/><Node name=\"Title\"><Text/></Node></Node>", "Panel needs a list of Cell named \"Rows\" below it")]
    [InlineData("<Node><Text style=\"loud\"/></Node>", "there is no text style loud")]
    [InlineData("<Node><Image sprite=\"icons/coin\"/></Node>", null)]
    public void TheCheckNamesFileLineAndFault(string text, string? wanted)
    {
        Write("UI/Bad", "<!-- a line above -->\n" + text);
        var mistakes = new TemplateCheck(typeof(Panel).Assembly, Path.Combine(folder, "content"), (type, path) => path == "icons/coin").Run();
        string file = Path.Combine(folder, "content", "ui", "bad.xml");
        Assert.Equal(wanted == null ? [] : [$"{file}:2: {wanted}"], mistakes);
    }
}
