using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the pictures of all cameras: first those that go into textures, then those for the window.</summary>
public sealed class SceneRenderer : IDrawPass, IDisposable
{
    readonly RenderList list = World.Current.Get<RenderList>();
    readonly PoseTexture poses = new();
    readonly SurfacePrograms programs = new();
    readonly SceneItems items;
    readonly CameraPass pass;
    readonly WindowTarget window;

    public SceneRenderer(TextureStore textures)
    {
        items = new SceneItems(poses);
        pass = new CameraPass(items, poses, programs, textures);
        window = new WindowTarget(textures);
    }

    /// <summary>How often the drawing device was called for the last picture, shadows included.</summary>
    public int DrawCalls => pass.DrawCalls;

    public int Triangles => pass.Triangles;

    public void Draw()
    {
        (pass.DrawCalls, pass.Triangles) = (0, 0);
        poses.Clear();
        items.Refresh();
        foreach (var camera in list.AllCameras)
        {
            if (camera.Target is { IsDestroyed: false } target)
                DrawInto(camera, target);
        }

        DrawWindow();
    }

    public void Dispose()
    {
        pass.Dispose();
        poses.Dispose();
        programs.Dispose();
        window.Dispose();
    }

    void DrawInto(Camera camera, RenderTexture target)
    {
        var picture = TextureTarget.Of(target);
        pass.Prepare(camera, true);
        picture.Begin();
        pass.Draw(camera, new Vector2(target.Width, target.Height), true);
        picture.End();
    }

    void DrawWindow()
    {
        var size = new Vector2(Screen.Current.Width, Screen.Current.Height);
        var isFirst = true;
        window.Prepare(list.AllCameras);
        foreach (var camera in list.AllCameras)
        {
            if (camera.Target is not null || camera.ShowsInterface)
                continue;

            pass.Prepare(camera, false);
            window.Begin();
            pass.Draw(camera, size, false, window.Target);
            isFirst = false;
        }

        if (isFirst)
        {
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
        }
        else
        {
            window.End();
        }
    }
}
