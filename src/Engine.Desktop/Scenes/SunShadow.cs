using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Finds out which places of a camera's picture the sun reaches: a picture of the depths that the sun sees.</summary>
sealed class SunShadow : IDisposable
{
    /// <summary>How far towards the sun things can stand and still throw their shadow into the picture.</summary>
    const float Reach = 60;

    readonly View view = new();
    readonly DrawList list = new();
    readonly Vector3[] corners = new Vector3[8];
    uint frame;
    uint texture;
    int size;

    /// <summary>Takes points of the world to places of the shadow texture, from -1 to 1.</summary>
    public Matrix4x4 Matrix => view.Matrix;

    public float TexelSize => 1f / size;

    /// <summary>Metres from the nearest to the farthest depth.</summary>
    public float Depth { get; private set; }

    /// <summary>Draws the shadows of everything that throws one into the camera's picture, and tells in how many calls.</summary>
    public int Draw(Camera camera, Vector3 toSun, SceneItems items, PoseTexture poses, SurfacePrograms programs)
    {
        Prepare(Quality.Current.Level == 0 ? 1024 : 2048);
        Fit(camera, toSun, items.Low, items.High);
        list.Clear();
        items.FindCasters(view, list);
        list.Send();
        poses.Use(TextureSlots.Poses);

        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, size, size);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ClearScreenBuffers();
        foreach (var call in list.All)
        {
            var shader = programs.FindShadow(call.Look).Shader;
            shader.Use();
            shader.Set("uViewProjection", view.Matrix);
            shader.Set("uPoses", TextureSlots.Poses);
            shader.Set("uTime", (float)(Time.Now % 3600));
            DeviceMesh.Of(call.Mesh).Draw(list.Instances, call.First, call.Count);
        }

        return list.All.Length;
    }

    /// <summary>Puts the shadow texture into its slot.</summary>
    public void Use()
    {
        Rlgl.ActiveTextureSlot(TextureSlots.Shadow);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose()
    {
        list.Dispose();
        Free();
    }

    void Prepare(int wanted)
    {
        if (size == wanted)
            return;

        Free();
        size = wanted;
        texture = Rlgl.LoadTextureDepth(size, size, false);
        frame = OpenGl.LoadDepthFrame(texture);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Use();
        OpenGl.CompareDepth();
    }

    void Free()
    {
        // Takes the depth texture with it.
        if (frame != 0)
            Rlgl.UnloadFramebuffer(frame);
    }

    /// <summary>Turns the sun's view along the camera's and fits it round the part of the world that the camera shows.</summary>
    void Fit(Camera camera, Vector3 toSun, float low, float high)
    {
        FindCorners(camera, MathF.Floor(low), MathF.Ceiling(high));
        var z = -toSun;
        var ahead = camera.Transform.Forward + camera.Transform.Up;
        var x = Vector3.Cross(ahead, z).Normalized();
        if (x == Vector3.Zero)
            x = Vector3.Cross(Vector3.UnitZ, z).Normalized();
        var y = Vector3.Cross(z, x);

        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in corners)
        {
            var place = new Vector3(Vector3.Dot(corner, x), Vector3.Dot(corner, y), Vector3.Dot(corner, z));
            min = Vector3.Min(min, place);
            max = Vector3.Max(max, place);
        }

        var (left, width) = Steady(min.X, max.X);
        var (bottom, height) = Steady(min.Y, max.Y);
        var near = min.Z - Reach;
        Depth = max.Z - near;
        var turn = new Matrix4x4(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, 0, 0, 0, 1);
        var fit = Matrix4x4.CreateTranslation(-left - width / 2, -bottom - height / 2, -near - Depth / 2)
            * Matrix4x4.CreateScale(2 / width, 2 / height, 2 / Depth);
        view.Set(turn * fit, camera.Mask);
    }

    /// <summary>The corners of the part of the camera's view that lies between two heights.</summary>
    void FindCorners(Camera camera, float low, float high)
    {
        for (var i = 0; i < 4; i++)
        {
            float x = i & 1, y = i >> 1;
            var near = camera.FromViewport(new Vector3(x, y, camera.Near));
            var far = camera.FromViewport(new Vector3(x, y, Math.Min(camera.Far, SceneLook.Current.ShadowDistance)));
            var fall = near.Y - far.Y;
            float from = 0, to = 1;
            if (fall > Rotation.Smallest)
            {
                from = Math.Clamp((near.Y - high) / fall, 0, 1);
                to = Math.Clamp((near.Y - low) / fall, from, 1);
            }

            corners[i] = Vector3.Lerp(near, far, from);
            corners[i + 4] = Vector3.Lerp(near, far, to);
        }
    }

    /// <summary>A span that keeps its length and moves by whole texels while the camera moves, so that shadows don't shimmer.</summary>
    (float From, float Length) Steady(float from, float to)
    {
        var length = MathF.Ceiling((to - from) / 2 + 1) * 2;
        var texel = length / size;
        return (MathF.Floor((from + to - length) / 2 / texel) * texel, length);
    }
}
