using System.Numerics;

namespace Engine.Tests.Rendering;

public class CameraTests
{
    [GameTheory]
    [InlineData(0, 0, 10, 1, true)]
    [InlineData(0, 0, -10, 1, false)]
    [InlineData(0, 0, -10, 30, true)]
    [InlineData(12, 0, 10, 1, false)]
    [InlineData(12, 0, 10, 6, true)]
    [InlineData(0, -8, 10, 1, false)]
    [InlineData(0, 0, 300, 1, false)]
    public void It_sees_what_reaches_into_the_picture(float x, float y, float ahead, float size, bool isSeen)
    {
        using var world = new TestWorld();
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 50;
        camera.Transform.Position = new Vector3(5, 5, 5);
        camera.Transform.Rotation = Rotation.Yaw(90);
        Assert.Equal(isSeen, camera.Sees(new Bounds(new Vector3(5 + ahead, 5 + y, 5 - x), new Vector3(size))));
    }
}
