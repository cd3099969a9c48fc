using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>A model that is part of a scene, where it stands.</summary>
sealed record PlacedModel(string Name, BuiltModel Model, Vector3 Place, float Turn, float Size)
{
    const float Axle = 0.55f;

    public Vector2 Flat => new(Place.X, Place.Z);

    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Rotation.Yaw(Turn)) * Matrix4x4.CreateTranslation(Place);

    /// <summary>How far the thing reaches at its foot, where it keeps the sky light away.</summary>
    public float Radius
    {
        get
        {
            var boxes = Model.Template.Root.GetAllBelow<BoxCollider>()
                .Where(box => !box.IsTrigger).Select(box => box.LocalBounds.Extents).ToArray();
            return boxes.Length == 0 ? 0.3f * Size : MathF.Min(boxes.Max(box => MathF.Sqrt(box.X * box.Z)) * Size, 2);
        }
    }

    /// <summary>The corners of all its faces.</summary>
    public IEnumerable<Vector3> Corners() =>
        from renderer in Model.Template.Root.GetAllBelow<MeshRenderer>()
        let matrix = renderer.Transform.Matrix * Matrix
        from vertex in renderer.Mesh?.Vertices ?? []
        select Vector3.Transform(vertex.Position, matrix);

    /// <summary>Nobody clears it away to build there. The boxes of a thing that can go stand in its part "Loose".</summary>
    public bool IsFixed => Boxes.Any(box => box.Object.Name != "Loose");

    /// <summary>Vehicles drive through it as if it weren't there, although it is higher than their axles.</summary>
    public bool IsGhost => !Boxes.Any() && Model.Meshes.Any(mesh => mesh.Bounds.Max.Y * Size > Axle)
        && !Model.Template.Root.GetAllBelow<GameComponent>().Any(static part => part.Element is "Frail" or "Trampled");

    IEnumerable<BoxCollider> Boxes =>
        Model.Template.Root.GetAllBelow<BoxCollider>().Where(box => !box.IsTrigger && box.Object.ActiveSelf);

    /// <summary>The boxes that walkers have to go around, and whether a vehicle runs over them.</summary>
    public IEnumerable<(Bounds Box, Matrix4x4 Matrix, bool IsFrail)> Obstacles() =>
        Boxes.Select(box => (box.LocalBounds, box.Transform.Matrix * Matrix, IsFrail(box.Object) || IsFrail(Model.Template.Root)));

    static bool IsFrail(SceneObject part) => part.Components.OfType<GameComponent>().Any(static component => component.Element == "Frail");
}
