using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The lantern that the late carry: whoever waits for them at home sees it come nearer, or is pointed to it while it is out of the picture.
/// </summary>
sealed class LateLantern(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    /// <summary>
    /// Metres from the middle of the home at which they arrive, and by which the lantern is further away for each second until then.
    /// </summary>
    const float Arrival = 26.5f, Pace = 0.14f;

    const float Height = 1.2f;

    /// <summary>Whoever carries it sways: so many metres to both sides, and so fast.</summary>
    const float Sway = 0.35f, SwayPace = 2.1f;

    /// <summary>The size of the marker when the lantern is first seen, and when it is there.</summary>
    const float FarSize = 0.6f, NearSize = 1.1f;

    static readonly Color amber = new(0.95f, 0.66f, 0.23f);

    PosMarker? marker;
    SceneObject? lantern;

    static NetZWaveState? Coming =>
        NetData.Instance is { MainPlayerData.IsHome: true, ZWaveState: { IsLanternLit: true } wave } ? wave : null;

    public void OnUpdate()
    {
        if (Coming is not { } wave)
        {
            marker?.Follow(null);
            lantern.OrNull()?.Destroy();
            lantern = null;
            return;
        }

        marker ??= MakeMarker();
        lantern ??= UIUtiliy.Make("Effect/E_lantern", SceneDefine.HomeNode.OrNull()?.Object);
        var place = PlaceOf(wave);
        lantern.Transform.Position = place;
        marker.Scale(float.Lerp(NearSize, FarSize, (float)wave.TimeLeft / NetZWaveState.LanternTime));
        marker.Follow(Tools.IsInViewport(place) ? null : place);
    }

    /// <summary>A click that went through it to the ground would lead off the plot just before they come.</summary>
    PosMarker MakeMarker()
    {
        var made = PosMarker.InField(uiRoot, uiCamera, amber, "lantern");
        made.onClicked = static () => ShowTip("txt_wave_lantern", NetZWaveState.NameOf(Coming?.Side ?? 0));
        return made;
    }

    static Vector3 PlaceOf(NetZWaveState wave)
    {
        var outward = wave.Side switch
        {
            0 => -Vector3.UnitZ,
            1 => Vector3.UnitX,
            2 => Vector3.UnitZ,
            _ => -Vector3.UnitX,
        };
        var aside = new Vector3(outward.Z, 0, outward.X) * (Sway * MathF.Sin((float)(Time.Now % 1000) * SwayPace));
        return GeometryExtensions.OnGround(outward * (Arrival + Pace * wave.TimeLeft) + aside) + Vector3.UnitY * Height;
    }
}
