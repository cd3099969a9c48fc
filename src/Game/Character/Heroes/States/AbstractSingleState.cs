using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>One thing that a hero can be doing.</summary>
public abstract class AbstractSingleState(HeroFsm root)
{
    /// <summary>A hero who gets less far than this in so many seconds is stuck.</summary>
    const float LeastProgress = 0.5f, Patience = 1.5f;

    Vector3 lastPlace;
    double lastProgress;

    public abstract EHeroState Kind { get; }

    protected static MainPlayerComponent? Player => SceneUnitContainer.MainPlayer as MainPlayerComponent;

    /// <summary>The player is down, and the nearest hero hasn't begun to help.</summary>
    protected static bool IsHelpNeeded => Utility.Hero.GetLastHeroToMain() is CharacterPlayer { mnRescureTargetNetSN: 0 };

    protected HeroFsm Root => root;

    protected HeroComponent Hero => root.Role;

    protected float FightRadius => Hero.FightRadius;

    /// <summary>How far from the player a hero who follows turns to fight.</summary>
    protected float TurnRadius => Distance(1);

    /// <summary>How far from his place a hero sets out for it.</summary>
    protected float FollowRadius => Distance(2);

    /// <summary>How far from the player a hero begins to run.</summary>
    protected float SprintRadius => Distance(5);

    protected float ToPlace => Hero.Position.HorizonDistance(Hero.GetTargetPos());

    protected float ToPlayer => Hero.Position.HorizonDistance(Player?.Position ?? Hero.Position);

    protected bool IsCrouching => Hero.MotionState == PlayerMotionState.Crouching;

    /// <summary>A guard dog counts as well, and a stranger who wants the player's bag.</summary>
    protected bool SeesMonster => SceneUnitContainer.GetUnit(Hero.GetCombatTargetSrl(null))
        is CharacterCombat { IsAlive: true } and (MonsterComponent or HomePetComponent or AIDrivePlayer);

    public virtual void Enter()
    {
        lastPlace = Hero.Position;
        lastProgress = Time.Now;
    }

    public virtual void Exit()
    {
    }

    public virtual void Update()
    {
    }

    /// <summary>The state that should take over; null to go on.</summary>
    public virtual EHeroState? CheckFunc() => null;

    /// <summary>Somebody has to say that the player is dead.</summary>
    protected void PlayAlong()
    {
        if (HeroComponent.IsPlayerLying && Tools.IsInViewport(Hero.Position))
            Hero.Speak("mourns");
    }

    /// <summary>Whoever a skill helps: the player or the nearest friend. Null for one that harms, and while nobody is hurt.</summary>
    protected CharacterCombat? PatientOf(int skillId, out bool helps)
    {
        helps = false;
        if (!LocalData.Instance.Skills.TryGetValue(skillId, out var skill))
            return null;

        foreach (var id in skill.iListBullets)
        {
            var kind = (EBulletType?)LocalData.Instance.EvtBullets.GetValueOrDefault(id)?.iBulletType;
            if (kind is not (EBulletType.ToFriend or EBulletType.ToMainPlayer))
                continue;

            helps = true;
            var patient = kind == EBulletType.ToFriend ? Hero.TargetPool?.FillFriendPlayer() : null;
            if (IsHurt(patient) || IsHurt(patient = Player))
                return patient;
        }

        return null;
    }

    /// <summary>
    /// A hero who gets no further stays where he is if that is near enough and no wall is in between, and else finds a way that nobody sees.
    /// </summary>
    protected bool GivesUp()
    {
        if (Hero.Position.HorizonDistance(lastPlace) > LeastProgress || !Hero.CanMove())
        {
            lastPlace = Hero.Position;
            lastProgress = Time.Now;
        }
        if (Time.Now - lastProgress < Patience)
            return false;

        if (ToPlace > FollowRadius || (Player is { } player && Hero.IsApartFrom(player)))
            Hero.CatchUp();
        return true;
    }

    static bool IsHurt(CharacterCombat? unit) => unit is { IsAlive: true, CProperty: { } body } && body.CurHP < (int)body.Attr.MaxHP;

    float Distance(int index) => Hero.Property.Data?.fListFollowPlayerDistance is { } all && index < all.Count ? all[index] : 0;
}
