using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows a player who crouches what those near him see, as a light on the ground, or on the water, before each who hasn't noticed him. A sign jumps
/// up over whoever does.
/// </summary>
public sealed class LookSigns(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    const string LookTemplate = "UI/MainCity/Look", NoticeTemplate = "UI/MainCity/Noticed", Gasp = "Sound/gasp";

    /// <summary>The first time says what it is, and what a blow counts that nobody sees coming.</summary>
    internal const string KnownKey = "HasCrept";

    /// <summary>Metres beyond somebody's sight at which the player begins to look out for it.</summary>
    const float Margin = 5;

    /// <summary>How far from his feet somebody's look begins.</summary>
    const float Feet = 0.7f;

    const float HeightOverGround = 2.3f;
    const double NoticeTime = 1.2;

    readonly List<(AIDriveComponent Mob, SceneObject Light)> looks = [];
    SceneObject? noticed;
    ICharacterUnit? noticer;
    double noticedAt = double.NegativeInfinity;

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        for (var i = looks.Count - 1; i >= 0; i--)
        {
            var (mob, light) = looks[i];
            if (IsShown(mob, player))
                light.Transform.Position = mob.Position + Vector3.UnitY * Waters.DepthAt(mob.Position);
            else
                End(i, player);
        }

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not AIDriveComponent mob || !IsShown(mob, player) || Has(mob))
                continue;

            looks.Add((mob, Show(mob)));
            Explain();
        }

        if (noticed is not null)
            WorldAnchor.Follow(noticed, Time.Now - noticedAt < NoticeTime ? noticer : null, HeightOverGround, uiCamera);
    }

    static bool IsShown(AIDriveComponent mob, MainPlayerComponent player) => mob.Exists() && mob is { IsAlive: true, WatchRange: > 0 }
        && player is { IsAlive: true, MotionState: PlayerMotionState.Crouching }
        && mob.Position.HorizonDistance(player.Position) < mob.WatchRange + Margin;

    static SceneObject Show(AIDriveComponent mob)
    {
        var light = UIUtiliy.Make(LookTemplate, mob.Object);
        light.Transform.LocalScale = Vector3.One / mob.Transform.LocalScale.X;
        foreach (var mark in light.GetAllBelow<BlowMark>())
        {
            mark.Reach = new Vector2(mark.Reach.X > 0 ? mob.WatchRange - mark.Reach.X : Feet, mob.WatchRange);
            mark.Angle = 2 * AIDriveComponent.NoticeAngle;
        }

        light.SetActive(true);
        return light;
    }

    static void Explain()
    {
        if (Settings.Current.GetInt(KnownKey) > 0 || !Danger.Current.HasPassed)
            return;

        Settings.Current.Set(KnownKey, 1);
        ShowTip("txt_creep", (int)LocalData.Instance.Globals.CrouchingDamageRate);
    }

    bool Has(AIDriveComponent mob)
    {
        foreach (var look in looks)
        {
            if (look.Mob == mob)
                return true;
        }

        return false;
    }

    void End(int index, MainPlayerComponent player)
    {
        var (mob, light) = looks[index];
        looks.RemoveAt(index);
        light.OrNull()?.Destroy();
        if (mob.Missing() || !mob.IsAlive || player.MotionState != PlayerMotionState.Crouching || !Danger.IsAfter(mob, player.Srl))
            return;

        noticed ??= UIUtiliy.Make(NoticeTemplate, uiRoot);
        noticed.SetActive(false);
        noticer = mob;
        noticedAt = Time.Now;
        PlaceSound.Play(Gasp, player.Position);
    }
}
