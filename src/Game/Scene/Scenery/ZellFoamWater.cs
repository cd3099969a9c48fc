using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Lets level water mirror what stands at it. The lowest quality does without.</summary>
[Element("ZellFoamWater")]
public sealed class ZellFoamWater : SurfaceView
{
    const int Size = 512;
    const string PlainShader = "Nubra/Character/DiffuseColor";

    /// <summary>The ground isn't mirrored, so the image of somebody who stands on it would hang in the water without his feet.</summary>
    const int Unseen = 1 << Layers.Water | 1 << Layers.Units | 1 << Layers.Monster;

    [NotCopied] readonly Dictionary<Camera, Camera> m_ReflectionCameras = [];

    public bool enableReflection { get; set; } = true;

    /// <summary>How far above the water the mirror lies, so that nothing below the surface shows in it.</summary>
    public float clipPlaneOffset { get; set; } = 0.07f;

    /// <summary>Takes points to their images in a plane, which is told by its direction and its distance.</summary>
    public static Matrix4x4 CalculateReflectionMatrix(Vector4 plane) => Matrix4x4.CreateReflection(new Plane(plane));

    /// <summary>The mirror's plane as a camera sees it.</summary>
    public Vector4 CameraSpacePlane(Camera camera, Vector3 position, Vector3 normal, float side)
    {
        var point = Vector3.Transform(position + normal * clipPlaneOffset, camera.View);
        var seen = Vector3.TransformNormal(normal, camera.View).Normalized() * side;
        return new Vector4(seen, -Vector3.Dot(seen, point));
    }

    public override void UpdateCameraModes(Camera source, Camera destination)
    {
        base.UpdateCameraModes(source, destination);
        destination.Clear = source.Clear;
        if (source.Clear == CameraClear.Sky)
            destination.Sky = source.Sky;
    }

    protected override void Draw(Camera viewer, Material material)
    {
        var state = RenderState.Current;
        if (!enableReflection || Quality.Current.Level == 0)
        {
            state.Keywords.Remove(RenderState.WaterReflective);
            return;
        }

        var picture = PictureOf("__WaterReflection", Size);
        var mirror = MirrorOf(viewer);
        state.Keywords.Add(RenderState.WaterReflective);
        UpdateCameraModes(viewer, mirror);

        var level = Transform.Position;
        var reflection = CalculateReflectionMatrix(new Vector4(Vector3.UnitY, -level.Y - clipPlaneOffset));
        mirror.OwnView = reflection * viewer.View;
        mirror.OwnProjection = viewer.ObliqueProjection(CameraSpacePlane(mirror, level, Vector3.UnitY, 1));
        mirror.Mask = reflectLayers & ~Unseen;
        mirror.Target = picture;

        var eye = viewer.Transform.Position;
        var inverted = state.InvertsCulling;
        state.InvertsCulling = !inverted;
        mirror.Transform.Position = Vector3.Transform(eye, reflection);
        mirror.Transform.Angles = viewer.Transform.Angles * new Vector3(-1, 1, 1);
        mirror.Render();
        mirror.Transform.Position = eye;
        state.InvertsCulling = inverted;
        Show(material, "_ReflectionTex", picture);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        foreach (var mirror in m_ReflectionCameras.Values)
            mirror.OrNull()?.Object.Destroy();
        m_ReflectionCameras.Clear();
    }

    Camera MirrorOf(Camera viewer)
    {
        if (m_ReflectionCameras.TryGetValue(viewer, out var mirror) && mirror.Exists())
            return mirror;

        mirror = MakeCamera($"Water Refl Camera id{Id} for {viewer.Id}");
        mirror.ReplacementShader = PlainShader;
        return m_ReflectionCameras[viewer] = mirror;
    }
}
