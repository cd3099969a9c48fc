using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows what is left of a thing at which the late beat, over the thing or at the edge of the picture. Once they are gone, a hammer hangs over
/// each that wants mending.
/// </summary>
public sealed class BeatenSigns(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    internal const string Template = "UI/MainCity/BeatenSign";

    /// <summary>Seconds after a blow for which its host is shown where it fell.</summary>
    const double BlowTime = 6;

    /// <summary>
    /// The parts of the picture at its top, and at its upper corners, that the buttons, the player's plate with his needs and the diary, and the
    /// small map cover.
    /// </summary>
    const float Buttons = 0.08f, PlateWidth = 0.25f, PlateHeight = 0.26f, MapWidth = 0.19f, MapHeight = 0.48f;

    /// <summary>The part of the picture at its sides in which a sign would be cut off.</summary>
    const float Rim = 0.02f;

    static readonly Color harm = new(0.88f, 0.29f, 0.17f), worry = new(0.95f, 0.66f, 0.23f);

    readonly Dictionary<long, Sign> signs = [];

    /// <summary>Points at what should be mended before they are back; null until something should.</summary>
    (NetHomeBuild Thing, PosMarker Marker)? advice;

    internal static bool IsBesieged => NetData.Instance.ZWaveContext is { Walking: > 0 };

    public void OnUpdate()
    {
        var isBesieged = NetData.Instance.ZWaveContext is { Walking: > 0, IsQuiet: false };
        foreach (var (serial, building) in HomeSceneContainer.NetBuildings)
        {
            var unit = SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl);
            var isShown = unit is not null && (isBesieged
                ? Time.Now - unit.LastBlow < BlowTime
                : building.BuildInfo.WantsMending && HomeSceneContainer.EditUtils is not { IsActive: true });
            if (!signs.TryGetValue(serial, out var sign))
            {
                if (!isShown)
                    continue;

                sign = signs[serial] = new(uiRoot, uiCamera, building.BuildInfo);
            }

            sign.Show(isShown ? unit : null, building.BuildInfo, isBesieged);
        }

        foreach (var (serial, sign) in signs)
        {
            if (!HomeSceneContainer.NetBuildings.ContainsKey(serial))
                sign.Show(null, null, false);
        }

        Advise();
    }

    /// <summary>
    /// Whoever waits for the late reads what he has to mend until then. While he doesn't see it, a mark leads there, and a click on that takes him.
    /// He mends nothing that he hasn't seen.
    /// </summary>
    void Advise()
    {
        var areExpected = NetData.Instance.ZWaveState is { IsMarching: true } and ({ IsAwaitingNight: false } or { Night: 0 });
        var thing = areExpected ? Readiness.Beaten : null;
        if (thing != advice?.Thing)
        {
            advice?.Marker.DestroySelf();
            advice = null;
        }

        if (thing is null
            || HomeSceneContainer.NetBuildings.GetValueOrDefault(thing.BuildSrl) is not { } building
            || SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is not { SignPlace: var place })
            return;

        advice ??= (thing, Lead(building));
        advice.Value.Marker.Follow(IsInSight(place) || HomeSceneContainer.EditUtils is { IsActive: true } ? null : place);
    }

    /// <summary>Whether a sign at a place is in the picture, and nothing covers it there.</summary>
    internal static bool IsInSight(Vector3 place) => Tools.IsInViewport(place)
        && Camera.Main?.ToViewport(place) is { X: > Rim and < 1 - Rim, Y: < 1 - Buttons } seen
        && (seen.X < 1 - MapWidth || seen.Y < 1 - MapHeight) && (seen.X > PlateWidth || seen.Y < 1 - PlateHeight);

    PosMarker Lead(HomeNetBuildProp building)
    {
        var marker = PosMarker.InField(uiRoot, uiCamera, worry, LocalData.Instance.ItemAll.GetValueOrDefault(building.BuildInfo.BuildID)?.sIconPath);
        marker.onClicked = () => Post(
            UIMsg.MsgCode.WalkToPlace,
            HomeSceneContainer.Ground?.StandBefore(building.Center, SceneUnitContainer.MainPlayer?.Position ?? building.Center) ?? building.Center);
        return marker;
    }

    sealed class Sign
    {
        readonly Camera? uiCamera;
        readonly SceneObject root;
        readonly SceneObject hammer;
        readonly SceneObject thing;
        readonly Sprite left;
        readonly PosMarker marker;

        public Sign(SceneObject uiRoot, Camera? uiCamera, NetHomeBuild building)
        {
            this.uiCamera = uiCamera;
            var icon = LocalData.Instance.ItemAll.GetValueOrDefault(building.BuildID)?.sIconPath;
            root = UIUtiliy.Make(Template, uiRoot);
            hammer = root.Find("Hammer")!;
            thing = root.Find("Thing")!;
            left = root.Find<Sprite>("Left");
            root.Find<Sprite>("Thing").Image = icon ?? "";
            marker = PosMarker.InField(uiRoot, uiCamera, harm, icon);
        }

        /// <summary>Only a thing that is being beaten calls from beyond the edge of the picture.</summary>
        public void Show(HomeUnit? unit, NetHomeBuild? building, bool isBesieged)
        {
            var place = unit?.SignPlace;
            var isSeen = place is { } here && IsInSight(here);
            marker.Follow(isBesieged && !isSeen ? place : null);
            root.SetActive(isSeen && WorldAnchor.Place(root, place!.Value, uiCamera));
            if (!isSeen)
                return;

            // Round the hammer it would look like work that doesn't get on.
            left.Fill = isBesieged ? building!.Intact : 1;
            left.Color = isBesieged ? harm : worry;
            hammer.SetActive(!isBesieged);
            thing.SetActive(isBesieged);
        }
    }
}
