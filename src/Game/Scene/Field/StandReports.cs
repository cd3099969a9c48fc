using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Zell.Scene;

/// <summary>
/// Tells the server where the player stands on a map of his own while he is in danger, and who is after him. So he comes back to the same
/// fight, however he has left the game.
/// </summary>
sealed class StandReports
{
    const double Interval = 0.5;

    double nextTime;

    /// <summary>The server knows of a fight. Null until the first look, since it may remember one from before.</summary>
    bool? isKept;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public void Update()
    {
        if (Time.Now < nextTime)
            return;

        nextTime = Time.Now + Interval;
        if (SceneUnitContainer.MainPlayer is not { IsAlive: true } player || LoadingSceneComponent.isLoading || Respite.Current.IsBack)
            return;

        isKept ??= NetData.Instance.FarmMapResource is { Stand: not null };
        if (IsSought())
        {
            isKept = true;
            Server?.C2SMapStand(new() { stand = Describe(player) });
        }
        else if (isKept == true && !Danger.Current.IsNear)
        {
            isKept = false;
            Server?.C2SMapStand(new());
        }
    }

    static bool IsSought()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (IsFoe(mobs[i]))
                return true;
        }

        return false;
    }

    static ProtoMapStand Describe(ICharacterUnit player)
    {
        var stand = new ProtoMapStand
        {
            place = player.Position,
            facing = player.Direction,
            isDriving = SceneUnitContainer.Car is ChariotComponent { IsDriven: true },
        };
        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (IsFoe(mob) && NetUnitMapping.GetNetSrl(mob.Srl) is not 0 and var serial)
                stand.foes.Add(new() { resId = serial, place = mob.Position, isHunting = QuarryOf(mob) == player.Srl });
        }

        return stand;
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
