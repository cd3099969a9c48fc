using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AI;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Tells the server where the player stands on a map of his own while he is in danger, and who is after him. So he comes back to the same
/// fight, however he has left the game. Guests of his see by this whom they fight.
/// </summary>
sealed class StandReports
{
    /// <summary>Seconds between two reports, also for guests, who would see jumps.</summary>
    const double Interval = 0.5, GuestsInterval = 0.2;

    /// <summary>Metres that nobody needs to be told.</summary>
    const float Step = 0.5f;

    /// <summary>What was told last. It is used again and again, as a fight must not cost memory.</summary>
    readonly C2SMapStand report = new();

    readonly ProtoMapStand stand = new() { place = new(), facing = new() };
    double nextTime;
    bool isNews;

    /// <summary>The server knows of a fight. Null until the first look, since it may remember one from before.</summary>
    bool? isKept;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public void Update()
    {
        if (Time.Now < nextTime)
            return;

        var hasGuests = UdpUnitWrapper.HasCompany && NetData.Instance.MainPlayerData is { IsHome: true };
        nextTime = Time.Now + (hasGuests ? GuestsInterval : Interval);
        if (SceneUnitContainer.MainPlayer is not { } player || !(player.IsAlive || hasGuests) || LoadingSceneComponent.isLoading
            || (Respite.Current.IsBack && !hasGuests))
            return;

        isKept ??= NetData.Instance.FarmMapResource is { Stand.foes.Count: > 0 };
        isNews = isKept == false || hasGuests;
        Describe(player);
        if (stand.foes.Count > 0)
            report.stand = stand;
        else if (isKept == true && !Danger.Current.IsNear)
            report.stand = null;
        else
            return;

        isKept = report.stand is not null;
        if (isNews || isKept == false)
            Server?.C2SMapStand(report);
    }

    void Describe(ICharacterUnit player)
    {
        Tell(stand.place, player.Position);
        stand.facing.x = player.Direction.X;
        stand.facing.z = player.Direction.Z;
        stand.isDriving = SceneUnitContainer.Car is ChariotComponent { IsDriven: true };
        isNews |= stand.isHeld != Mind.IsWorldHeld;
        stand.isHeld = Mind.IsWorldHeld;
        var mobs = SceneUnitContainer.Mobs;
        var count = 0;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (IsFoe(mobs[i]) && NetUnitMapping.GetNetSrl(mobs[i].Srl) is not 0 and var serial)
                Describe(mobs[i], serial, player.Srl, count++);
        }

        isNews |= count < stand.foes.Count;
        stand.foes.RemoveRange(count, stand.foes.Count - count);
    }

    void Describe(ICharacterUnit mob, long serial, int player, int index)
    {
        if (index == stand.foes.Count)
            stand.foes.Add(new() { place = new(), facing = new() });
        var foe = stand.foes[index];
        var isHunting = QuarryOf(mob) == player;
        isNews |= foe.resId != serial || foe.isHunting != isHunting;
        foe.isFighting = mob is CharacterCombat { IsInBattle: true };
        foe.isHidden = mob is CharacterCombat { IsVisible: false };
        foe.isWaiting = mob is HomeZombie { IsWaiting: true };
        foe.resId = serial;
        foe.isHunting = isHunting;
        foe.facing!.x = mob.Direction.X;
        foe.facing.z = mob.Direction.Z;
        foe.speed = mob is CharacterMovable { IsControlledMoving: false, CurSpeed: var speed } ? speed : 0;
        Tell(foe.place, mob.Position);
    }

    void Tell(Pos told, Vector3 place)
    {
        if (place.HorizonDistance(told) < (UdpUnitWrapper.HasCompany ? 0 : Step))
            return;

        isNews = true;
        told.x = place.X;
        told.y = place.Y;
        told.z = place.Z;
    }

    /// <summary>Those who have come for the player or his home count wherever they are, all others while they are after somebody.</summary>
    static bool IsFoe(ICharacterUnit mob) =>
        mob.IsAlive && (QuarryOf(mob) != 0 || mob is HomeZombie or AIDriveComponent { IsSceneSpawn: true });

    static int QuarryOf(ICharacterUnit mob) => mob switch
    {
        AIDriveComponent monster => monster.mnLockedTargetSrl,
        AIDrivePlayer stranger => stranger.mnLockedTargetSrl,
        _ => 0,
    };
}
