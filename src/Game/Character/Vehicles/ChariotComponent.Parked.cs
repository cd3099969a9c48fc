using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class ChariotComponent
{
    /// <summary>So many beat an empty vehicle at a time. The others have no use for it.</summary>
    const int Besiegers = 2;

    /// <summary>The part of its health that an empty vehicle loses before all of them have found out that nobody is in it.</summary>
    const float Dent = 0.1f;

    /// <summary>Seconds after which the player is told again that his vehicle is being beaten.</summary>
    const double Reminder = 15;

    /// <summary>Metres from which he sees it himself.</summary>
    const float Sight = 6;

    int seenHp;

    /// <summary>What the vehicle has lost since somebody last drove it, though a kit may have mended it meanwhile.</summary>
    int dented;

    double toldAt = double.MinValue;

    /// <summary>Whether a monster has no use for the vehicle: it has been beaten enough, or enough others are at it already.</summary>
    public bool IsDullTo(AIDriveComponent monster)
    {
        if (Property.CurHP < Property.Attr.MaxHP / 2 || dented > Property.Attr.MaxHP * Dent)
            return true;

        var others = 0;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
            others += mobs[i] is AIDriveComponent { IsAlive: true } mob && mob != monster && mob.mnLockedTargetSrl == mnSceneSrl ? 1 : 0;
        return others >= Besiegers;
    }

    /// <summary>
    /// Nobody loses his vehicle behind his back: he is told how it fares, and where it stands. A driver is warned once it has little left.
    /// </summary>
    void TellHarm()
    {
        var hp = Property.CurHP;
        var isHurt = hp < seenHp;
        var low = Property.Attr.MaxHP * LocalData.DamageOverlayLowHPRate;
        if (IsDriven && !Property.IsWrecked && hp <= low && seenHp > low)
            ShowTip("txt_drive_battered");
        dented = IsDriven ? 0 : dented + Math.Max(0, seenHp - hp);
        seenHp = hp;
        if (!isHurt || IsDriven || mMainPlayer is not { } player
            || (!Property.IsWrecked && (Time.Now - toldAt < Reminder || player.Position.HorizonDistance(Position) < Sight)))
            return;

        toldAt = Time.Now;
        var side = NetZWaveState.NameOf(NetZWaveState.SideTowards(Position - player.Position));
        var text = Property.IsWrecked ? "txt_parked_wrecked" : "txt_parked_beaten";
        NetZWaveState.Announce(() => LocalData.Instance.Format(text, side, Property.CurHP, Property.Attr.MaxHP));
    }
}
