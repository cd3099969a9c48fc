using System.Numerics;
using Engine;

namespace Stage.Scenes;

/// <summary>Shows what materials can do to a thing, and a picture within the picture.</summary>
static class LooksScene
{
    public static void Build()
    {
        var ground = new SceneObject("Ground").Add<MeshRenderer>();
        ground.Mesh = CampGround.Make([]);
        CampScene.PutLights();
        var camera = CampScene.PutCamera(9);

        Body(-4, new Material("Standard"));
        Body(-2.8f, With("_FlashColor", new Color(1, 1, 1, 0.6f)));
        Body(-1.6f, With("_OutLineColor", new Color(1, 0.3f, 0.2f)));
        Body(-0.4f, With("_Alpha", new Color(0.5f, 0, 0)));
        Body(0.9f, new Material("Standard"), new Material("Hidden") { Color = new Color(0.95f, 0.66f, 0.23f) });
        Props.Put("Model/Build/wall2", 0.9f, -2.2f);

        Crate(2.8f, new Material("Clear") { Color = new Color(0.5f, 1, 0.6f, 0.5f) });
        Crate(4.2f, new Material("Clear") { Color = new Color(1, 0.4f, 0.35f, 0.5f) });
        PutScreen(camera.Transform.Rotation);
    }

    static Material With(string name, Color value)
    {
        var material = new Material("Standard");
        material.Set(name, value);
        return material;
    }

    static void Body(float x, params Material[] looks)
    {
        var body = Props.PutBody("Model/Hero/edda", "Anim/Human/stand", x, 0, 180, 0);
        foreach (var child in body.Children)
        {
            if (child.Get<SkinnedRenderer>() is { } part)
                part.Materials = looks;
        }

        if (body.Get<SkinnedRenderer>() is { } own)
            own.Materials = looks;
    }

    static void Crate(float x, Material look)
    {
        if (Props.Put("Model/Build/crate", x, 0).GetBelow<MeshRenderer>() is { } crate)
            crate.Materials = [look];
    }

    /// <summary>A figure far off the stage, seen by a camera of its own.</summary>
    static void PutScreen(Quaternion turn)
    {
        var stage = Props.PutBody("Model/Hero/colm", "Anim/Human/move", -10000, 0, 180, 0);
        stage.SetLayers(Layers.View3D);
        var light = new SceneObject("View light") { Layer = Layers.View3D }.Add<Light>();
        light.Mask = 1 << Layers.View3D;
        light.Intensity = 2.5f;
        light.Transform.LookAt(light.Transform.Position + new Vector3(0.5f, -0.7f, 1));

        var view = new SceneObject("View camera").Add<Camera>();
        view.Mask = 1 << Layers.View3D;
        view.Clear = CameraClear.Color;
        view.Background = Color.Clear;
        view.IsOrthographic = true;
        view.OrthographicSize = 1.1f;
        view.Target = new RenderTexture(512, 512);
        view.Transform.Position = new Vector3(-10000, 0.95f, -5);

        var picture = new Material("Picture");
        picture.Set("_MainTex", view.Target);
        var screen = new SceneObject("Screen").Add<MeshRenderer>();
        screen.Mesh = new Mesh(
        [
            Vertex.Textured(new Vector3(-1, -1, 0), 0, 1, Color.White),
            Vertex.Textured(new Vector3(-1, 1, 0), 0, 0, Color.White),
            Vertex.Textured(new Vector3(1, 1, 0), 1, 0, Color.White),
            Vertex.Textured(new Vector3(-1, -1, 0), 0, 1, Color.White),
            Vertex.Textured(new Vector3(1, 1, 0), 1, 0, Color.White),
            Vertex.Textured(new Vector3(1, -1, 0), 1, 1, Color.White),
        ]);
        screen.Materials = [picture];
        screen.CastsShadow = false;
        screen.Transform.Position = new Vector3(0, 2.5f, 2.5f);
        screen.Transform.Rotation = turn;
    }
}
