using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A marker that points at one monster.</summary>
public sealed class MonsterPosMarker(
    int srl, SceneObject parent, Camera? uiCam, string path, Color color, float marginX, float marginYmin, float marginYmax)
    : PosMarker(parent, uiCam, path, color, marginX, marginYmin, marginYmax, "pinLate")
{
    public int UnitSrl { get; } = srl;
}

/// <summary>
/// Points from the edge of the screen at every aggressive monster that is out of the picture. Of one whose feet alone are beyond it one sees
/// enough. Those who aren't after the player have smaller markers, and the smaller the farther off they are: many may come from one side.
/// </summary>
public sealed class MonsterMarkerContainer(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    const float Margin = 0.05f;

    const float SizeOfOthers = 0.75f, LeastSize = 0.5f;

    /// <summary>Metres from which on a marker has its least size.</summary>
    const float Far = 40;

    /// <summary>One frame in so many doesn't look for new monsters.</summary>
    const int RestEvery = 3;

    static readonly Color _markerColor = new(0.91f, 0.21f, 0.14f);

    /// <summary>The interface that has markers. It may go with its scene.</summary>
    [ThreadStatic] static WeakReference<FieldUIController>? marked;

    readonly HashSet<int> mMarkers = [];
    readonly List<MonsterPosMarker> mlMarkers = [];

    /// <summary>Gives an interface its markers. A second wave finds them there.</summary>
    public static void AddTo(FieldUIController root)
    {
        if (marked?.TryGetTarget(out var last) == true && last == root)
            return;

        root.AddCtrl(new MonsterMarkerContainer(root.UITransform, root.mUICam));
        marked = new(root);
    }

    public void OnUpdate()
    {
        if (Time.Frame % RestEvery != 0)
            AddNewMarkers();
        for (var i = 0; i < mlMarkers.Count; i++)
        {
            var marker = mlMarkers[i];
            if (SceneUnitContainer.GetUnit<ICharacterUnit>(marker.UnitSrl) is { IsAlive: true } unit)
            {
                var isSeen = Tools.IsInViewport(unit.Position) || Tools.IsInViewport(unit.Position + Vector3.UnitY);
                marker.Follow(isSeen || unit is HomeZombie { IsVisible: false } ? null : unit.Position);
                marker.Scale(SizeFor(unit));
                continue;
            }

            mMarkers.Remove(marker.UnitSrl);
            marker.DestroySelf();
            mlMarkers.RemoveAt(i--);
        }
    }

    static float SizeFor(ICharacterUnit unit)
    {
        if (SceneUnitContainer.MainPlayer is not { } player || Danger.IsAfter(unit, player.Srl))
            return 1;

        return float.Lerp(SizeOfOthers, LeastSize, MathF.Min(unit.Position.HorizonDistance(player.Position) / Far, 1));
    }

    void AddNewMarkers()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, Srl: var srl } and not MonsterComponent { IsAggressive: false } && mMarkers.Add(srl))
                mlMarkers.Add(
                    new MonsterPosMarker(srl, uiRoot, uiCamera, PathDef.MainCity.MapPosMarker, _markerColor, Margin, Margin, 1 - Margin));
        }
    }
}
