using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    /// <summary>A hero comes to a place of its own around the player.</summary>
    /// <param name="summon">The player has just called the hero, who says so.</param>
    public static void SpawnerHero(HeroProperty netData, Vector3 startPos, Quaternion startRot, bool summon)
    {
        var hero = Make<HeroComponent>("HeroObj", Layers.Units, SceneDefine.HeroNode, startPos, startRot);
        hero.RegisterToSceneMgr();
        hero.InitProperty(netData, false);
        var ground = OnGround(startPos);
        hero.Transform.Position = HeroComponent.ShortOfWalls(ground, ground + (netData.Data?.GetFollowPoint(hero.Srl) ?? Vector3.Zero));
        WithModel(hero, netData);
        if (summon)
            Say(hero.Srl, netData.IsNew ? netData.Introduction : netData.Data?.sJoinTemporarySquadText);
        netData.IsNew = false;
    }

    /// <summary>Somebody who goes with another player comes to him, or is with him already.</summary>
    public static FriendsHero SpawnFriendsHero(HeroBaseInfo info, NetPawn leader, bool isThere)
    {
        var property = new HeroProperty();
        property.Refresh(info);
        var place = isThere ? leader.Position : Utility.Hero.GenerateRandomPosition();
        var hero = Begin(
            Make<FriendsHero>(nameof(FriendsHero), Layers.Units, SceneDefine.HeroNode, OnGround(place), leader.Transform.Rotation), property);
        hero.Leader = leader;
        if (isThere)
            hero.Join(leader);
        Post(UIMsg.MsgCode.AddPlayerTitle, hero.Srl);
        return hero;
    }

    public static HeroAtBench SpawnHeroAtBench(HeroBaseInfo info, Vector3 place, Quaternion rotation)
    {
        var property = new HeroProperty();
        property.Refresh(info);
        return Begin(Make<HeroAtBench>(nameof(HeroAtBench), Layers.Units, SceneDefine.HeroNode, OnGround(place), rotation), property);
    }

    /// <summary>Lets somebody say one of the lines that a text holds. False when he has said them all a moment ago.</summary>
    internal static bool Say(int srl, string? lines, bool mustSpeak = true)
    {
        if (SmallTalk.Current.CallOut(lines ?? "", mustSpeak) is not { } line)
            return false;

        Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(srl, line));
        return true;
    }
}
