using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A click on another player helps him up where he lies, and gives him something where he stands. With a neighbour one has a word.</summary>
partial class MouseHand
{
    /// <summary>The other player up to whom this one goes; null for nobody.</summary>
    NetPawn? person;

    /// <summary>Leaves everything for somebody who lies out of sight.</summary>
    public void Help(NetPawn fallen)
    {
        if (!stick.Enabled || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, IsDriving: false } player)
            return;

        LeaveAll();
        GoToHelp(player, fallen);
    }

    /// <summary>Who lies under the pointer, or has his sign there; null for nobody. Beside somebody who can be struck only his middle counts.</summary>
    static NetPawn? FindFallen(Ray ray, bool isBesideMob)
    {
        const float Back = 0.3f, Length = 0.9f, Middle = 0.5f, Sign = 2.35f, SignRadius = 0.4f;
        var reach = isBesideMob ? Middle : Length;
        return SceneUnitContainer.FriendPlayers.OfType<NetPawn>().FirstOrDefault(other =>
            other.CanBeHelped && (SceneryRemarks.IsAt(other, ray, Back, reach) || SceneryRemarks.IsAt(other, ray, Sign, SignRadius)));
    }

    /// <summary>Another click on somebody who is being helped up already changes nothing.</summary>
    void GoToHelp(MainPlayerComponent player, NetPawn fallen)
    {
        if (player.mnRescureTargetNetSN == fallen.Srl)
            return;

        person = fallen;
        setOut = Time.Now;
        way.Go(player, fallen.Position);
    }

    /// <summary>Answers what goes on with a click on a friend or comrade who stands there; null for none.</summary>
    Action? FindFriend(Ray ray) =>
        SceneryRemarks.FindFriend(ray) is NetPawn { NetInfo.SharesThings: true } friend ? () => person = friend : null;

    /// <summary>Does it as soon as the player has come up to him. Nobody rummages in his bag in a fight, nor in the moment before.</summary>
    void Meet(MainPlayerComponent player, NetPawn other)
    {
        const float ArmsReach = 2.5f;
        var hasStopped = !player.PathFinding && !way.LeadsThroughDoor;
        if (player.IsSteering || other.Missing())
        {
            person = null;
        }
        else if (!other.CanBeHelped)
        {
            if (!hasStopped)
                return;

            person = null;
            if (!other.IsAlive || Danger.Current.IsNear || ThingAim.IsOnGuard || other.Position.HorizonDistance(player.Position) > ArmsReach)
                return;

            if (other.IsNeighbour)
            {
                NetPawn.Nod();
                return;
            }

            Post(UIMsg.MsgCode.OnOpenCharacterBag);
            Post(UIMsg.MsgCode.GiveToFriend);
        }
        else if (other.IsWithinReach)
        {
            person = null;
            player.PathStop(false);
            Post(CharacterMsg.MsgCode.UseRescureSkill, new NetRescureInfo(other.Srl));
        }
        else if ((hasStopped && Time.Now - setOut > Hesitation) || other.Position.HorizonDistance(way.End) > Aside)
        {
            GoToHelp(player, other);
        }
    }
}
