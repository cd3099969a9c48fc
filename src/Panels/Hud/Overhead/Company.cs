using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Lets people speak to the player when he comes by, and traders before dusk. His companions say
/// something now and then on their way and after a fight.
/// </summary>
sealed class Company : INUICtrl
{
    const int FramesBetweenLooks = 15;

    /// <summary>Metres within which somebody greets, and from which the player has gone away.</summary>
    const float Near = 6.5f, Away = 13;

    /// <summary>Seconds before dusk at which traders tell how they spend the night.</summary>
    const int ClosingTime = 60;

    /// <summary>Seconds from one word to the next, from one of a companion to the next, and after a fight until somebody finds his tongue.</summary>
    const double Pause = 9, Way = 170, Breath = 3;

    /// <summary>Seconds that a fight has to last for it to be worth a word.</summary>
    const double Fight = 4;

    /// <summary>Those who have greeted the player, or have had other things to tell, since he came by.</summary>
    readonly HashSet<int> met = [];

    /// <summary>Those who have told it this evening.</summary>
    readonly HashSet<int> closing = [];
    double lastWord = double.NegativeInfinity;
    int lastSpeaker;
    double lastRemark = Time.Now - Way / 2;
    double fightBegan = double.PositiveInfinity;
    double fightEnded = double.NegativeInfinity;

    /// <summary>Somebody has fallen in the present fight. A trap and a flight are no fight to sum up.</summary>
    bool hasAnybodyFallen;

    static SmallTalk Talk => SmallTalk.Current;

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || SceneUnitContainer.MainPlayer is not { IsAlive: true } player)
            return;

        var isFight = Voices.Current.IsHeard(Voice.Fight);
        WatchFight(isFight, player);
        if (isFight)
        {
            Talk.BreakOff();
            return;
        }

        Talk.GoOn();
        if (!Voices.Current.IsFree(Voice.Remark) || HomeSceneContainer.EditUtils is { IsActive: true } || SleepersSun.IsSleeping)
            return;

        Greet(player);
        if (Time.Now - lastWord > Pause)
            Chat(player);
    }

    /// <summary>Those of the guide have their own lines, and whoever is in trouble, or hides from the late by night, has no time.</summary>
    static bool IsAtLeisure(AIDriveFriendNpc person) => person.Object.ActiveInHierarchy && person.Property switch
    {
        MerchantNpcProperty => SunLightSwitcher.Darkness < 1,
        MapExchangeNpcProperty => true,
        FarmFriendNpcProperty { IsDone: true, IsUnderAttack: false } => NetData.Instance.FarmMapResource?.NpcEvent is { IsItemTook: true },
        _ => false,
    };

    /// <summary>Whether one of the late is near the player who still stands, or one who has fallen.</summary>
    static bool IsMobNear(ICharacterUnit player, bool isAlive)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i].IsAlive == isAlive && mobs[i].Position.HorizonDistance(player.Position) < Away)
                return true;
        }

        return false;
    }

    void WatchFight(bool isFight, ICharacterUnit player)
    {
        if (isFight)
        {
            fightBegan = Math.Min(fightBegan, Time.Now);
            hasAnybodyFallen |= IsMobNear(player, isAlive: false);
            return;
        }

        if (hasAnybodyFallen && Time.Now - fightBegan > Fight)
            fightEnded = Time.Now;
        fightBegan = double.PositiveInfinity;
        hasAnybodyFallen = false;
    }

    void Greet(ICharacterUnit player)
    {
        var isClosing = SunLightSwitcher.UntilDusk is > 0 and < ClosingTime;
        if (!isClosing)
            closing.Clear();
        var people = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < people.Count; i++)
        {
            if (people[i] is not AIDriveFriendNpc person)
                continue;

            var distance = person.Position.HorizonDistance(player.Position);
            if (distance > Away || !person.Object.ActiveInHierarchy)
                met.Remove(person.Srl);
            else if (!IsAtLeisure(person))
                met.Add(person.Srl);
            else if (Time.Now - lastWord < Pause)
                continue;
            else if (isClosing && person.Property is MerchantNpcProperty && closing.Add(person.Srl))
                Say(person, "dusk");
            else if (distance < Near && met.Add(person.Srl))
                Say(person, null);
        }
    }

    void Say(ICharacterUnit person, string? topic)
    {
        if (Talk.Speak(person, topic))
            lastWord = Time.Now;
    }

    /// <summary>After a fight anybody who has seen it finds a word, on the way only who goes with the player.</summary>
    void Chat(ICharacterUnit player)
    {
        // Nobody sums up a fight beside somebody who only takes the player for dead.
        var hasFought = Time.Now - fightEnded is > Breath and < Pause && !IsMobNear(player, isAlive: true);
        if (Time.Now - lastRemark < (hasFought ? Way / 2 : Way) || FindSpeaker(player, hasFought) is not { } speaker)
            return;

        lastRemark = Time.Now;
        lastSpeaker = speaker.Srl;
        Say(speaker, hasFought ? "after" : null);
    }

    /// <summary>They take turns.</summary>
    ICharacterUnit? FindSpeaker(ICharacterUnit player, bool isAnybody)
    {
        ICharacterUnit? found = null;
        var people = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < people.Count; i++)
        {
            var person = people[i];
            if (SmallTalk.ModelOf(person) > 0 && (isAnybody || person is HeroComponent) && person.Position.HorizonDistance(player.Position) < Away
                && (found is null || found.Srl == lastSpeaker))
                found = person;
        }

        return found;
    }
}
