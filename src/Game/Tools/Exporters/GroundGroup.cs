using System.Numerics;
using System.Text;
using Engine;
using Zell.Scene;
using Zell.Utils;
using static System.FormattableString;

/// <summary>Gathering points of one kind: each child is one.</summary>
[Element("GroundGroup")]
public sealed class GroundGroup : Component
{
    public const int PointType = 2;

    public Template? modelTemplate { get; set; }

    public int genCount { get; set; } = 1;

    /// <summary>The kind of point.</summary>
    public int funcID { get; set; }

    public static string FormatPosNOri(Transform point) => SpawnMarker.FormatPosNOri(point);

    /// <summary>
    /// The boxes that the server lets nobody through. Its files take the centre unturned, and a box's height as its depth.
    /// </summary>
    public static string FormatCollider(Transform point) => string.Join(';', point.Object.GetAllBelow<BoxCollider>().Select(box =>
    {
        var centre = box.Transform.Position + box.Center;
        var scale = box.Transform.Scale;
        var ahead = Vector3.Transform(Vector3.UnitZ, box.Transform.Rotation) with { Y = 0 };
        var angle = ahead.Normalized() == Vector3.Zero ? 0 : Rotation.Angle(ahead, Vector3.UnitZ);
        return Invariant(
            $"{centre.X:f2}#{centre.Z:f2}#{(ahead.X < 0 ? 360 - angle : angle):f2}#{box.Size.X * scale.X:f2}#{box.Size.Y * scale.Z:f2}");
    }));

    public static void SpawnGenerator(Template template, SceneObject parent)
    {
        var point = template.Instantiate();
        Tools.LinkToParent(point, parent, true);
        point.Transform.Position = GeometryExtensions.OnGround(Vector3.Zero);
    }

    public void EditorGenerateGround()
    {
        if (modelTemplate is null)
        {
            MyLog.Log("没有设置模型");
            return;
        }

        for (var i = 0; i < genCount; i++)
            SpawnGenerator(modelTemplate, Object);
    }

    /// <summary>Writes a line for each point, numbered from a serial on.</summary>
    public void EditorExport(ref int serial, int mapId, StringBuilder builder)
    {
        var note = SpawnMarker.NoteOf(Object);
        foreach (var point in Object.Children.Select(child => child.Transform))
            builder.AppendLine(Invariant($"{mapId},{serial++},{note},{PointType},{funcID},{FormatPosNOri(point)},{FormatCollider(point)}"));
    }
}
