using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws what one camera sees into the framebuffer that is bound.</summary>
sealed class CameraPass(SceneItems items, PoseTexture poses, SurfacePrograms programs, TextureStore textures) : IDisposable
{
    const int CullFront = 0;
    const int CullBack = 1;

    readonly View view = new();
    readonly DrawList list = new();
    readonly Lighting lighting = new();
    readonly SunShadow shadow = new();
    readonly SkyDrawer sky = new();
    readonly Openings openings = new();
    readonly LampWalls walls = new();
    int viewNumber;
    bool hasShadow;

    /// <summary>How often the drawing device was called, shadows included, since somebody set it to 0.</summary>
    public int DrawCalls { get; set; }

    /// <summary>The triangles that were drawn, without those of shadows.</summary>
    public int Triangles { get; set; }

    /// <summary>Finds what the camera sees and draws the shadows that fall there. Binds framebuffers of its own.</summary>
    public void Prepare(Camera camera, bool upsideDown)
    {
        viewNumber++;
        view.Set(camera, upsideDown);
        list.Clear();
        items.FindSeen(view, list);
        list.Send();
        lighting.Choose(view);
        hasShadow = camera.DrawsShadows && lighting.Sun is { CastsShadow: true } && SceneLook.Current.ShadowDistance > 0;
        if (hasShadow)
            DrawCalls += shadow.Draw(camera, lighting.ToSun, items, poses, programs);
    }

    /// <param name="camera">The camera that was prepared.</param>
    /// <param name="size">The size of the picture.</param>
    /// <param name="upsideDown">Whether the picture's rows begin at the top.</param>
    /// <param name="window">What is bound, when the camera draws for the window.</param>
    public void Draw(Camera camera, Vector2 size, bool upsideDown, WindowTarget? window = null)
    {
        Clear(camera);
        Rlgl.SetCullFace(upsideDown != RenderState.Current.InvertsCulling ? CullBack : CullFront);
        Rlgl.EnableDepthTest();
        poses.Use(TextureSlots.Poses);
        if (lighting.LampCount > 0)
            walls.Use(lighting.Lamps, TextureSlots.Walls);
        if (hasShadow)
            shadow.Use();

        DrawCalls += list.All.Length;
        var isWorld = camera.Target is null && !camera.IsOrthographic;
        openings.Find(view, size, isWorld);
        var isSolid = true;
        foreach (ref readonly var call in list.All)
        {
            if (isSolid && call.Look.IsClear)
            {
                FinishSolid(camera, size, window);
                isSolid = false;
            }

            Triangles += call.Triangles;
            Draw(call, size, isWorld);
        }

        OpenGl.SetMarks(Marks.None);
        if (isSolid)
            FinishSolid(camera, size, window);
    }

    public void Dispose()
    {
        list.Dispose();
        shadow.Dispose();
        walls.Dispose();
        sky.Dispose();
    }

    static void Clear(Camera camera)
    {
        Rlgl.EnableDepthMask();
        if (camera.Clear == CameraClear.Depth)
            Rlgl.ColorMask(false, false, false, false);
        var color = camera.Background.ToBytes();
        Rlgl.ClearColor((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24));
        OpenGl.ClearBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Draws what goes over the solid things and behind the clear ones.</summary>
    void FinishSolid(Camera camera, Vector2 size, WindowTarget? window)
    {
        window?.Occlude(camera, Lighting.Fog(view), openings);
        if (hasShadow)
            shadow.Use();
        if (camera.Clear == CameraClear.Sky)
            sky.Draw(camera, view, size);
    }

    void Draw(in DrawCall call, Vector2 size, bool isWorld)
    {
        // First, since changing the blending switches shaders off.
        SetState(call.Look);
        var program = programs.Find(call.Look, lighting);
        var shader = program.Shader;
        shader.Use();
        if (program.View != viewNumber)
        {
            program.View = viewNumber;
            SetView(shader, size, isWorld);
        }

        if (call.Look.Kind.Texture is not null)
            textures.Use(call.Look.Texture, TextureSlots.Surface);
        var isPane = (call.Look.Traits & SurfaceTraits.Pane) != 0;
        if (isPane)
            openings.Confine();
        var mesh = DeviceMesh.Of(call.Mesh);
        if (call.Look.Kind.NearestOnly)
        {
            Rlgl.EnableDepthMask();
            Rlgl.ColorMask(false, false, false, false);
            mesh.Draw(list.Instances, call.First, call.Count);
            Rlgl.ColorMask(true, true, true, true);
        }

        mesh.Draw(list.Instances, call.First, call.Count);
        if (isPane)
            Rlgl.DisableScissorTest();
    }

    void SetView(ShaderProgram shader, Vector2 size, bool isWorld)
    {
        lighting.Apply(shader, view, isWorld);
        shader.Set("uViewProjection", view.Matrix);
        shader.Set("uEye", view.Eye);
        shader.Set("uSize", size);
        openings.Apply(shader);
        shader.Set("uVignette", isWorld ? 0.75f : 0);
        shader.Set("uClouds", isWorld ? SceneLook.Current.Clouds : 0);
        shader.Set("uTime", (float)(Time.Now % 3600));
        shader.Set("uTexture", TextureSlots.Surface);
        shader.Set("uPoses", TextureSlots.Poses);
        shader.Set("uWalls", TextureSlots.Walls);
        shader.Set("uShadow", TextureSlots.Shadow);
        shader.Set("uShadowStrength", hasShadow ? lighting.Sun?.ShadowStrength ?? 0 : 0);
        shader.Set("uShadowMatrix", shadow.Matrix);
        shader.Set("uShadowTexel", shadow.TexelSize);
        shader.Set("uShadowBias", 0.07f / shadow.Depth);
    }

    static void SetState(in Look look)
    {
        var kind = look.Kind;
        OpenGl.SetMarks(kind.OnlyHidden ? Marks.Once : kind.SparesBodies ? Marks.Spare : look.Queue == Look.Body ? Marks.Set : Marks.None);
        OpenGl.SetDepthTest(kind.OnTop ? OpenGl.Always : kind.OnlyHidden ? OpenGl.Greater : OpenGl.LessOrEqual);
        if (kind.TwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();

        if (kind.Blend == Blend.None && !kind.OnlyHidden)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();

        if (kind.Blend == Blend.None)
            Rlgl.DisableColorBlend();
        else
            Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(kind.Blend == Blend.Add ? BlendMode.Additive : BlendMode.Alpha);
    }
}
