using System.Numerics;
using Engine;

namespace App;

/// <summary>Throw-away scene of boxes.</summary>
static class TestScene
{
    public static void Build()
    {
        var box = Box(new Vector3(0.5f), 0xff6080a0);
        var ground = Box(new Vector3(40, 0.1f, 40), 0xff507060);
        Put("Ground", ground, new Vector3(0, -0.1f, 0));
        var random = new RandomSource(3);
        for (var i = 0; i < 300; i++)
        {
            var thing = Put("Box", box, new Vector3(random.Range(-15f, 15f), 0.5f, random.Range(-10f, 20f)));
            thing.Transform.LocalRotation = Rotation.Yaw(random.Range(0f, 90f));
        }

        var sun = new SceneObject("Sun").Add<Light>();
        sun.CastsShadow = true;
        sun.Color = new Color(1, 0.787f, 0.597f);
        sun.Intensity = 3.05f;
        sun.Transform.LookAt(new Vector3(0.82f, -0.54f, 0.16f));
        var lamp = new SceneObject("Lamp").Add<Light>();
        lamp.Kind = LightKind.Point;
        lamp.Color = new Color(1, 0.676f, 0.38f);
        lamp.Intensity = 5.2f;
        lamp.Transform.Position = new Vector3(2.3f, 0.55f, -0.2f);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.FieldOfView = 50;
        camera.Transform.Rotation = Rotation.Euler(48, 0, 0);
        camera.Transform.Position = new Vector3(0, 1, 0) - camera.Transform.Forward * 12;
    }

    static SceneObject Put(string name, Mesh mesh, Vector3 place)
    {
        var item = new SceneObject(name);
        item.Transform.Position = place;
        item.Add<MeshRenderer>().Mesh = mesh;
        return item;
    }

    static Mesh Box(Vector3 half, uint color)
    {
        var corners = new List<Vertex>();
        Vector3[] normals = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var normal in normals)
        {
            var up = normal.Y != 0 ? Vector3.UnitZ : Vector3.UnitY;
            var right = Vector3.Cross(up, -normal);
            Vector3 a = normal - right - up, b = normal - right + up, c = normal + right + up, d = normal + right - up;
            foreach (var corner in (Vector3[])[a, b, c, a, c, d])
                corners.Add(new Vertex(corner * half, normal, color, 0));
        }

        return new Mesh([.. corners]);
    }
}
