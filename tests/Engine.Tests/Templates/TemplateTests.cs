using System.Numerics;

namespace Engine.Tests.Templates;

public sealed class TemplateTests
{
    [GameFact]
    public void BuildsTreesOfAnyComponents()
    {
        using var test = new TestWorld();
        var library = Library("""
            <templates>
              <style n="lamp" intensity="2" fieldOfView="70" color="0000ff"/>
              <style n="warm" base="lamp" color="ff8000"/>
              <Node path="Scene"><UIRoot n="UI Root"/><Light n="Sun"/></Node>
              <Node path="Props/Lamp" at="0,1,0">
                <Node n="Head" turn="0,90,0" tag="glow" layer="Units">
                  <light style="warm"/>
                  <probe target="../Foot" lights="../Foot;." strength="0.5,2"/>
                </Node>
                <Node n="Foot" off="1" scale="0.5">
                  <light kind="point"/>
                  <tweenPosition to="0,2,0" duration="0.5" repeat="loop" curve="0:0 0.5:1.5 1:1"/>
                </Node>
              </Node>
            </templates>
            """);

        var lamp = library.Find("props/lamp")!.Instantiate();

        Assert.Empty(library.Errors);
        Assert.Equal(("Lamp(Clone)", new Vector3(0, 1, 0)), (lamp.Name, lamp.Transform.LocalPosition));
        var head = lamp.Find("Head")!;
        Assert.Equal(("glow", Layers.Number("Units")), (head.Tag, head.Layer));
        Assert.Equal(90, head.Transform.LocalAngles.Y, 3);
        Assert.Equal((2f, new Color(1, 128 / 255f, 0)), (head.Get<Light>()!.Intensity, head.Get<Light>()!.Color));
        Assert.Same(lamp.Find("Foot"), head.Get<Probe>()!.Target);
        Assert.Equal([lamp.Find("Foot")!.Get<Light>()!, head.Get<Light>()!], head.Get<Probe>()!.Lights);
        Assert.Equal([0.5f, 2], head.Get<Probe>()!.Strength);
        Assert.False(lamp.Find("Foot")!.ActiveSelf);
        Assert.Equal(1.5f, lamp.Find("Foot")!.Get<TweenPosition>()!.Curve!.At(0.5f));
        Assert.Null(lamp.Get<Widget>());
        Assert.Equal((Layers.UI, Layers.Default), (library.Find("Scene")!.Root[0].Layer, library.Find("Scene")!.Root[1].Layer));
    }

    [GameFact]
    public void PiecesTakeParametersAndSettings()
    {
        using var test = new TestWorld();
        var library = Library("""
            <templates>
              <Area path="Bar" at="100x20"><Node n="$(p)Fill" at="l 0,0 $(part:50)%x100%"/></Area>
              <Area path="Panel" at="fill">
                <Use of="Bar" n="Hp" p="Hp" at="tl 10,10 200x20"/>
                <Use of="Bar" n="Exp" p="Exp" part="25" tag="thin"><Node n="Mark" at="r 0,0 4x4"/><light range="3"/></Use>
              </Area>
            </templates>
            """);

        Assert.Empty(library.Check());
        CheckPanel(library.Find("Panel")!.Root);

        // What archives hold is the template alone.
        CheckPanel(Library(library.Write("Panel")).Find("Panel")!.Root);
    }

    static void CheckPanel(SceneObject panel)
    {
        Assert.Equal(new Vector2(100, 20), panel.Find<Widget>("Hp/HpFill").Size);
        Assert.Equal(new Vector3(-530, 340, 0), panel.Find("Hp")!.Transform.LocalPosition);
        Assert.Equal((25f, "thin"), (panel.Find<Widget>("Exp/ExpFill").Width, panel.Find("Exp")!.Tag));
        Assert.Equal(3, panel.Find("Exp")!.Get<Light>()!.Range);
        Assert.Equal(new Vector3(48, 0, 0), panel.Find("Exp/Mark")!.Transform.LocalPosition);
    }

    [GameFact]
    public void ChecksReportEveryMistakeWithItsLine()
    {
        using var test = new TestWorld();
        var library = Library("""
            <templates>
              <Node path="A">
                <Lamp/>
                <Area at="somewhere" pivot="1,2,3"/>
                <Area style="none" colour="ffffff"/>
                <Use of="Nothing"/>
                <Use of="A"/>
                <Node><probe target="../B" mesh="tree" strength="much" word="hello"/></Node>
              </Node>
              <Node/>
              <style n="odd" widht="3"/>
              <Node path="a"/>
            </templates>
            """);
        library.Add("broken.xml", "<templates>\n<Node path='C'>\n</templates>");

        var lines = library.Check().Select(error => error.ToString()).ToArray();

        string[] expected =
        [
            "broken.xml:3: The 'Node' start tag on line 2",
            "test.xml:3: There is no element \"Lamp\"",
            "test.xml:4: \"somewhere\" is no place",
            "test.xml:4: \"1,2,3\" is no Vector2 for pivot",
            "test.xml:5: There is no style \"none\"",
            "test.xml:5: Area has no \"colour\"",
            "test.xml:6: There is no template \"Nothing\"",
            "test.xml:7: \"A\" contains itself",
            "test.xml:8: \"tree\" is no Mesh for mesh",
            "test.xml:8: \"much\" is no Single[] for strength",
            "test.xml:8: There is no word \"hello\"",
            "test.xml:8: There is no SceneObject at \"../B\"",
            "test.xml:10: The Node has no path",
            "test.xml:11: No element has \"widht\"",
            "test.xml:12: There are two of \"a\"",
        ];
        Assert.Equal(expected.Length, lines.Length);
        Assert.All(expected, (start, i) => Assert.StartsWith(start, lines[i]));
    }

    static TemplateLibrary Library(string text)
    {
        var library = new TemplateLibrary(new NoAssets(), new ElementKinds(typeof(Probe).Assembly));
        library.Add("test.xml", text);
        return library;
    }

    sealed class NoAssets : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => null;

        public bool Knows(string kind, string name) => false;
    }

    [Element("Probe")]
    sealed class Probe : Component
    {
        public SceneObject? Target { get; set; }

        public Light[] Lights { get; set; } = [];

        public Mesh? Mesh { get; set; }

        public float[] Strength { get; set; } = [];

        [Names("word")]
        public string Word { get; set; } = "";
    }
}
