using System.Numerics;
using Engine;
using Zell.AI;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// On the morning after a night with the late Mr Finch has his round at the player's home. He walks up to him, has something to say of it, and
/// walks on.
/// </summary>
sealed class MorningCaller
{
    const int Finch = 602, FramesBetweenLooks = 15;

    /// <summary>Metres within which he speaks, and at which he stops.</summary>
    const float Earshot = 5, Reach = 2.5f;

    /// <summary>Seconds for which he stays to be answered, and after which he calls out from where he is, or is gone.</summary>
    const double Stay = 9, Patience = 30;

    /// <summary>Seconds after first light at which he sets out. The cock comes first.</summary>
    const double Breakfast = 20;

    /// <summary>Seconds after which he looks for his way anew.</summary>
    const double Step = 1.5;

    /// <summary>Where he turns into the plot and leaves it: beside the way that its host takes.</summary>
    static readonly Vector3 Lane = new(9, 0, 27.6f);

    AIDriveFriendNpc? caller;
    bool hasSpoken;

    /// <summary>When he has come, or has spoken, and when he has last set out.</summary>
    double since, lastStep;

    /// <summary>When it was last dark.</summary>
    double dark = double.NegativeInfinity;

    static bool IsHostFree => Voices.Current.IsFree(Voice.Remark) && !SleepersSun.IsSleeping
        && !SleepersSun.Current.IsRunning && HomeSceneContainer.EditUtils is not { IsActive: true };

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not { IsAlive: true, Position: var host })
            return;

        if (SunLightSwitcher.Darkness >= 1)
            dark = Time.Now;
        if (caller.OrNull() is not { } finch)
        {
            if (Time.Frame % FramesBetweenLooks == 0 && Time.Now - dark > Breakfast && SmallTalk.Current.HasCallerToCome && IsHostFree
                && HomeSceneContainer.Ground?.IsIndoors(host) == false)
                Come();
        }
        else if (hasSpoken)
        {
            if (Time.Now - since < Stay)
                finch.SkillTurnTo(host);
            else if (Time.Now - since > Patience || finch.Position.HorizonDistance(Lane) < Reach)
                Forget();
            else
                Walk(finch, Lane);
        }
        else if (IsHostFree && (finch.Position.HorizonDistance(host) < Earshot || Time.Now - since > Patience))
        {
            finch.PathStop(false);
            Speak(finch);
        }
        else
        {
            Walk(finch, host + (finch.Position - host).HorizonDirection().Normalized() * Reach);
        }
    }

    public void Forget()
    {
        caller.OrNull()?.DestroySelf();
        caller = null;
    }

    void Walk(AIDriveFriendNpc finch, Vector3 goal)
    {
        if (finch.PathFinding || Time.Now - lastStep < Step)
            return;

        lastStep = Time.Now;
        finch.MoveTo(goal, EAIMoveType.TaskGuide);
    }

    void Come()
    {
        var person = new FriendNpcProperty(Finch, null);
        caller = CharacterSpawner.SpawnFriendNpc(person, Lane, Rotation.Yaw(180), true, false);
        person.LinkUnit(caller.Srl);
        Post(UIMsg.MsgCode.AddCharacterIcon, caller.Srl);
        hasSpoken = false;
        since = Time.Now;
    }

    void Speak(AIDriveFriendNpc finch)
    {
        SmallTalk.Current.Speak(finch, $"caller_{SmallTalk.Current.LastNight}");
        SmallTalk.Current.OnCalled();
        hasSpoken = true;
        since = Time.Now;
    }
}
