using System.Net;
using System.Numerics;
using Engine;
using Zell;
using Zell.Character;
using Zell.UI;

namespace Game.Tests.Core;

public class UtilityTests
{
    [GameTheory]
    [InlineData(0.5f, 0.5f, true)]
    [InlineData(0, 0.5f, true)]
    [InlineData(1, 0.5f, false)]
    [InlineData(0.5f, 0, true)]
    [InlineData(0.5f, 1, false)]
    [InlineData(-1, 0.5f, false)]
    public void A_polygon_owns_its_left_and_lower_edges(float x, float y, bool inside) =>
        Assert.Equal(inside, Utility.Path.ContainsPoint([new(0, 0), new(1, 0), new(1, 1), new(0, 1)], new(x, y)));

    [GameFact]
    public void Numbers_are_clamped_blended_and_turned()
    {
        using var world = new TestWorld();
        Assert.Equal((3, 9, 5), (Utility.Math.Clamp(1, 3, 9), Utility.Math.Clamp(12, 3, 9), Utility.Math.Clamp(5, 3, 3)));
        world.Expect("Utility.Math.Clamp Error, min>=max: min:3, max=3");
        Assert.Equal((150, 1), (Utility.Math.Lerp(100, 200, 0.5f), Utility.Math.Lerp(0, 3, 0.5f)));
        Assert.Equal(5, Utility.Unit.GetDis(Vector3.Zero, new Vector3(3, 100, 4)));
        Assert.Equal(-1, Utility.TransformVector(Vector2.UnitX, 90, Vector2.Zero).Y, 5);
        var turned = Utility.TurnAngle(Quaternion.Identity, Vector3.UnitZ, Vector3.UnitX);
        Assert.Equal(1, Vector3.Transform(Vector3.UnitZ, turned).X, 5);
        var corners = Utility.Unit.GetBoundsCorners(new Bounds(Vector3.Zero, new Vector3(1, 2, 3)));
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(-1, 2, 3), new Vector3(1, 2, -3)), (corners[0], corners[1], corners[4]));
        Assert.Equal(IPAddress.Parse("10.0.0.7"), Utility.Net.Hostname2ip("10.0.0.7"));
        Assert.Throws<InvalidOperationException>(() => Utility.Net.Hostname2ip(""));
    }

    [GameFact]
    public void Values_become_bytes_and_come_back()
    {
        using var world = new TestWorld();
        Assert.Equal([0, 0, 0x80, 0x3f], Utility.Converter.GetBytes(1f));
        Assert.Equal(-7L, Utility.Converter.GetInt64(Utility.Converter.GetBytes(-7L)));
        Assert.True(Utility.Converter.GetBoolean([2]));
        Assert.Equal("\uFEFFA", Utility.Converter.GetString([0xef, 0xbb, 0xbf, 0x41]));
        var buffer = new byte[4];
        Utility.Converter.GetBytes(1, buffer, 1);
        Assert.Equal(new byte[4], buffer);
        world.Expect("Start index is invalid.");
    }

    [GameFact]
    public void Marked_fields_get_their_widgets_and_what_is_missing_stops_nothing()
    {
        using var world = new TestWorld();
        var root = new SceneObject("Panel");
        var button = new SceneObject("Close", new SceneObject("Top", root));
        var camera = button.Add<Camera>();
        var panel = new Panel();
        Utility.UI.InitUIWidgets(panel, root);
        Assert.Equal((root, button, camera, null, null), (panel.Root, panel.Button, panel.Camera, panel.Light, panel.Missing));
        world.Expect("Can't find component with type Light in widget Top/Close in UI Panel");
        world.Expect("Can't find Top/Open in UI Panel");
    }

    [GameFact]
    public void Plain_objects_are_called_each_frame_across_scenes()
    {
        using var world = new TestWorld();
        var calls = 0;
        UpdateManager.Instance.UpdateEvt += Call;
        UpdateManager.Instance.UpdateEvt += Call;
        world.World.Scenes.Source = name => new Template(SceneObject.Detached(name));
        world.World.Scenes.Load("next");
        world.Frames();
        UpdateManager.Instance.UpdateEvt -= Call;
        world.Frames();
        Assert.Equal(3, calls);

        void Call() => calls++;
    }

    public class Base
    {
        [UIWidget] protected SceneObject? root;

        public SceneObject? Root => root;
    }

    public sealed class Panel : Base, IWidgetParser
    {
        [UIWidget("Top/Open")] public SceneObject? Missing;
        [UIWidget("Top/Close")] public SceneObject? Button;
        [UIWidget("Top/Close")] public Light? Light;
        [UIWidget("Top/Close")] public Camera? Camera;
    }
}
