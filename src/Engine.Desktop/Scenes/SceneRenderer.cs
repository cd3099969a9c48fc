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
    readonly Action<Camera> drawIntoTarget;

    public SceneRenderer(TextureStore textures)
    {
        items = new SceneItems(poses);
        pass = new CameraPass(items, poses, programs, textures);
        window = new WindowTarget(textures);
        drawIntoTarget = DrawIntoTarget;
    }

    /// <summary>How often the drawing device was called for the last picture, shadows included.</summary>
    public int DrawCalls => pass.DrawCalls;

    public int Triangles => pass.Triangles;

    public void Draw()
    {
        pass.DrawCalls = 0;
        pass.Triangles = 0;
        poses.Clear();
        items.Refresh();
        foreach (var camera in list.AllCameras)
            DrawIntoTarget(camera);

        RenderState.Current.Drawer = drawIntoTarget;
        DrawWindow();
        RenderState.Current.Drawer = null;
    }

    public void Dispose()
    {
        pass.Dispose();
        poses.Dispose();
        programs.Dispose();
        window.Dispose();
    }

    void DrawIntoTarget(Camera camera)
    {
        if (camera.Target is not { IsDestroyed: false } target)
            return;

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
        // By number, since a surface may make a camera of its own when it is announced.
        for (var i = 0; i < list.AllCameras.Count; i++)
        {
            if (list.AllCameras[i] is not { Target: null, ShowsInterface: false } camera)
                continue;

            items.Announce(camera);
            pass.Prepare(camera, false);
            window.Begin();
            pass.Draw(camera, size, false, window);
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
