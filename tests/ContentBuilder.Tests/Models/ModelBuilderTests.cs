using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Tests.Models;

public sealed class ModelBuilderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("models").FullName;
    readonly List<string> mistakes = [];

    public void Dispose() => Directory.Delete(folder, true);

    [GameFact]
    public void A_chest_has_a_lid_that_turns_about_its_hinge_and_markers_in_order()
    {
        var model = Build("""
            mat wood #806040
            box wood 0 .3 0  .8 .6 .6
            part Lid at=0,.6,.3
            box wood 0 .65 0  .8 .1 .6
            tween turn to=-80,0,0
            marker plant(0) 0 .4 0
            component Trap lid=Lid
            marker plant(1) .1 .4 0 in=Lid
            """);
        var root = model.Template.Root;
        Assert.Equal(["Lid", "plant(0)"], root.Children.Select(child => child.Name));
        var lid = root.Find("Lid")!;
        Assert.Equal(new Vector3(0, 0.6f, 0.3f), lid.Transform.LocalPosition);
        Assert.Equal(0, lid.Get<MeshRenderer>()!.Mesh!.Bounds.Max.Z, 3);
        Assert.Equal(-0.2f, lid.Find("plant(1)")!.Transform.LocalPosition.Y, 3);
        Assert.False(lid.Get<TweenRotation>()!.Enabled);
        Assert.Equal(("Trap", "Lid"), (lid.Get<GameComponent>()!.Element, lid.Get<GameComponent>()!.Values[0].Value));
        Assert.Equal(2, model.Meshes.Count);
    }

    [GameFact]
    public void A_turned_model_looks_back_with_all_that_belongs_to_it()
    {
        var root = Build("""
            turned
            mat wood #806040
            collider 0 0 1 1 1 1
            box wood 0 0 1 1 1 .2 bevel=0
            part Door at=1,0,1
            collider .5 0 1 1 1 .2
            box wood .5 0 1 1 1 .2 bevel=0
            marker character_stand 0 0 2
            """).Template.Root;
        Assert.Equal(-1, root.Get<BoxCollider>()!.Center.Z, 3);
        Assert.Equal(-1, root.Get<MeshRenderer>()!.Mesh!.Bounds.Center.Z, 3);
        var door = root.Find("Door")!;
        Assert.Equal(new Vector3(-1, 0, -1), door.Transform.LocalPosition, (a, b) => Vector3.Distance(a, b) < 1e-3f);
        Assert.Equal(-0.5f, door.Get<MeshRenderer>()!.Mesh!.Bounds.Center.X, 3);
        Assert.Equal(-0.5f, door.Get<BoxCollider>()!.Center.X, 3);
        Assert.Equal(-2, root.Find("character_stand")!.Transform.LocalPosition.Z, 3);
        Assert.Equal(180, root.Find("character_stand")!.Transform.LocalAngles.Y, 2);
    }

    [GameTheory]
    [InlineData("box wood 0 .5 0 1 1 1 bevel=.1")]
    [InlineData("ball wood 0 .5 0 .5 jag=.2")]
    [InlineData("limb wood 0 0 0 .3 1 0 .2 .1")]
    [InlineData("loft wood 0 0 0 1,.8,0 .6,.6,.5 .9,.9,1 square=.5")]
    [InlineData("prism wood 0 0 0 .2 0,0 1,0 1,1 .5,.4 0,1")]
    public void Shapes_are_closed_and_look_outwards(string shape)
    {
        var mesh = Build("mat wood #806040 var=0\nfloating\n" + shape).Meshes.Single();
        var volume = 0f;
        for (var i = 0; i < mesh.Vertices.Length; i += 3)
        {
            var a = mesh.Vertices[i].Position;
            var b = mesh.Vertices[i + 1].Position;
            var c = mesh.Vertices[i + 2].Position;
            volume += Vector3.Dot(a, Vector3.Cross(b, c)) / 6;
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), mesh.Vertices[i].Normal) > 0);
        }

        var box = mesh.Bounds.Size;
        Assert.InRange(volume, box.X * box.Y * box.Z * 0.2f, box.X * box.Y * box.Z);
        Assert.True(mesh.Simple is null || mesh.Simple.Vertices.Length < mesh.Vertices.Length);
    }

    [GameFact]
    public void Corners_near_other_shapes_are_darker_and_twins_hang_on_the_other_bone()
    {
        var mesh = Build("""
            bone root - 0 0 0
            bone "Arm L" root -.5 1 0
            bone "Arm R" root .5 1 0
            mat skin #808080 var=0
            box root skin 0 0 0  2 .1 2
            box "Arm L" skin -.5 .3 0  .2 .5 .2 mirror
            """).Meshes.Single();
        var floor = mesh.Vertices.Where(vertex => vertex.Bone == 0 && vertex.Normal.Y > 0.99f).ToArray();
        Assert.NotEmpty(floor);
        Assert.All(mesh.Vertices,
            vertex => Assert.Equal(vertex.Bone, vertex.Position.Y < 0.051f ? vertex.Bone : vertex.Position.X < 0 ? 1 : 2));
        var foot = mesh.Vertices.Where(vertex => vertex.Bone == 1 && vertex.Normal.X < -0.99f).ToArray();
        Assert.True(foot.MinBy(vertex => vertex.Position.Y).Color >> 24 < foot.MaxBy(vertex => vertex.Position.Y).Color >> 24);
    }

    [GameFact]
    public void Every_mistake_is_told_with_its_line_and_the_rest_is_built()
    {
        var model = Build("""
            mat wood #80604
            mat iron #808080
            box wood 0 0 0 1 1 1
            box iron 0 0 x 1 1 1
            box iron 0 0 0 1 1 1 bevle=.1
            use nothing
            cube iron 0 0 0 1
            limb iron 0 1 0 0 1 0 .1
            prism iron 0 0 0 .1 0,0 1,1 1,0 0,1
            box iron 0 0 0 1 1 1
            """, expected: 8);
        Assert.Equal(["1", "3", "4", "5", "6", "7", "8", "9"], mistakes.Select(mistake => mistake.Split(':')[0]));
        Assert.Single(model.Meshes);
    }

    [GameFact]
    public void A_walk_mirrors_the_left_limbs_and_keeps_a_foot_on_the_ground()
    {
        File.WriteAllText(Path.Combine(folder, "_bones.txt"), """
            bone Bip001 - 0 1 0
            bone "Thigh L" Bip001 -.1 1 0
            bone "Foot L" "Thigh L" -.1 .1 0
            bone "Thigh R" Bip001 .1 1 0
            bone "Foot R" "Thigh R" .1 .1 0
            """);
        var file = Write("walk", """
            clip 1 loop
            walker _bones
            mirror .5
            "Thigh L" rot 0:-30,0,4 .5:30,0,4
            """);
        var (clip, files) = ClipBuilder.Build(file, Report);
        Assert.Empty(mistakes);
        Assert.Equal((31, true, 2), (clip.FrameCount, clip.Loops, files.Count));
        var left = Array.IndexOf(clip.Bones, "Thigh L");
        var right = Array.IndexOf(clip.Bones, "Thigh R");
        var l = clip.Poses[left].Rotation;
        var r = clip.Poses[15 * clip.Bones.Length + right].Rotation;
        Assert.Equal(0, Vector4.Distance(new(l.X, -l.Y, -l.Z, l.W), new(r.X, r.Y, r.Z, r.W)), 3);
        Assert.InRange(clip.Poses[Array.IndexOf(clip.Bones, "Bip001")].Offset.Y, -0.2f, -0.05f);

        ClipBuilder.Build(Write("limp", "clip 1\nwalker _bones\n\"Thigh Left\" rot 0,0,9"), Report);
        Assert.Equal(["3: there is no bone \"Thigh Left\""], mistakes);
    }

    BuiltModel Build(string text, int expected = 0)
    {
        var model = ModelBuilder.Build(Write("chest", text), Report);
        Assert.Equal(expected, mistakes.Count);
        return model;
    }

    string Write(string name, string text)
    {
        var file = Path.Combine(folder, name + ".txt");
        File.WriteAllText(file, text);
        return file;
    }

    void Report(string file, int line, string text) => mistakes.Add($"{line}: {text}");
}
