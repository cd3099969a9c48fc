using System.Numerics;
using Engine;

namespace ContentBuilder.Models.Pictures;

/// <summary>
/// Models that are shown together, such as a body and its clothes, in one frame of a movement. A stiff model
/// after a body is held in its hand.
/// </summary>
sealed class Figure(string name, IReadOnlyList<BuiltModel> models, AnimationClip? clip = null, float time = 0)
{
    public string Name { get; } = name;

    /// <summary>What tints the dyed parts, such as the skin, of each model; white for models that have none here.</summary>
    public IReadOnlyList<Color> Dyes { get; init; } = [];

    /// <summary>How the whole figure is turned.</summary>
    public Quaternion Turn { get; init; } = Quaternion.Identity;

    /// <summary>Whether parts show that take the colour of whoever wears them, such as the hair below a hat.</summary>
    public bool ShowsDyed { get; init; } = true;

    /// <summary>The number of the one model that shows, but for its dyed parts. All others only hide what lies behind them; -1 shows all.</summary>
    public int Shown { get; init; } = -1;

    /// <summary>Where the figure is best seen from: people from the front, things as they stand in the game.</summary>
    public float Yaw => models[0].Skeleton is null ? 35 : 215;

    /// <summary>All faces that can be seen, where they stand in the world.</summary>
    public IEnumerable<PaintedFace> Faces()
    {
        var hand = HandPlace();
        var turn = Matrix4x4.CreateFromQuaternion(Turn);
        for (var number = 0; number < models.Count; number++)
        {
            var model = models[number];
            var dye = number < Dyes.Count ? Dyes[number] : Color.White;
            var bones = Bones(model.Skeleton);
            foreach (var renderer in model.Template.Root.GetAllBelow<Renderer>())
            {
                if (!IsShown(renderer.Object) || Mesh(renderer) is not { } mesh)
                    continue;

                for (var i = 0; i < mesh.Vertices.Length; i += 3)
                {
                    var isDyed = DyedPart(mesh.Vertices[i]) > 0;
                    var isCutOut = Shown >= 0 && (isDyed || Shown != number);
                    if (ShowsDyed || !isDyed)
                        yield return new PaintedFace(Place(mesh.Vertices[i]), Place(mesh.Vertices[i + 1]), Place(mesh.Vertices[i + 2]), isCutOut);
                }

                Vertex Place(Vertex corner)
                {
                    var matrix = bones is null ? renderer.Transform.Matrix * hand : bones[corner.Bone] * renderer.Transform.Matrix;
                    matrix *= turn;
                    return corner with
                    {
                        Color = Tint(corner, dye),
                        Position = Vector3.Transform(corner.Position, matrix),
                        Normal = Vector3.Normalize(Vector3.TransformNormal(corner.Normal, matrix)),
                    };
                }
            }
        }
    }

    static float DyedPart(Vertex corner) => (corner.Surface >> 16 & 255) / 255f;

    static uint Tint(Vertex corner, Color dye)
    {
        var part = DyedPart(corner);
        return Channel(0, dye.R) | Channel(8, dye.G) | Channel(16, dye.B) | (corner.Color & 0xff000000);

        uint Channel(int shift, float value) => (uint)((corner.Color >> shift & 255) * (1 - part + part * value)) << shift;
    }

    static Mesh? Mesh(Renderer renderer) => renderer is MeshRenderer stiff ? stiff.Mesh : (renderer as SkinnedRenderer)?.Mesh;

    static bool IsShown(SceneObject? item)
    {
        for (; item is not null; item = item.Parent)
        {
            if (!item.ActiveSelf)
                return false;
        }

        return true;
    }

    Matrix4x4 HandPlace()
    {
        var skeleton = models[0].Skeleton;
        var hand = skeleton?.Find("Bip001 Prop1") ?? -1;
        return hand < 0 ? Matrix4x4.Identity : Matrix4x4.CreateTranslation(skeleton!.Places[hand]) * Bones(skeleton)![hand];
    }

    /// <summary>What takes corners from their rest to their places, bone by bone.</summary>
    Matrix4x4[]? Bones(Skeleton? skeleton)
    {
        if (skeleton is null)
            return null;

        var matrices = new Matrix4x4[skeleton.Bones.Length];
        Array.Fill(matrices, Matrix4x4.Identity);
        if (clip is null || clip.FrameCount == 0)
            return matrices;

        var poses = new BonePose[skeleton.Bones.Length];
        var frame = (int)MathF.Round(Math.Clamp(time, 0, 1) * (clip.FrameCount - 1));
        BoneMatrices.Read(clip, frame, [.. clip.Bones.Select(skeleton.Find)], poses);
        BoneMatrices.Compute(skeleton, poses, matrices);
        for (var i = 0; i < matrices.Length; i++)
            matrices[i] = Matrix4x4.CreateTranslation(-skeleton.Places[i]) * matrices[i];
        return matrices;
    }
}
