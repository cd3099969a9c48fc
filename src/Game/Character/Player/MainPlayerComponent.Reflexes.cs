using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>
/// Lets a player who has his hands full look up in time. The key that he still holds for his work then strikes at whoever is upon him, but
/// not half as fast as the one for it. So does a single click on somebody, a little faster.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Seconds for which a player stays on his guard when nobody is upon him any more.</summary>
    const double Guard = 0.8;

    /// <summary>Seconds from one clumsy blow to the next, and from one with which he wards somebody off.</summary>
    const double Fumble = 1.45, Poise = 0.95;

    /// <summary>Seconds for which a player who has gone for somebody waits for him to hit back.</summary>
    const double Wariness = 5;

    /// <summary>Clumsy blows a second.</summary>
    public const float ClumsyPace = (float)(1 / Fumble);

    double lastBeset = double.NegativeInfinity;

    /// <summary>Until when the player wards off whoever is upon him, though he holds no key.</summary>
    double wardsUntil = double.NegativeInfinity;

    /// <summary>The attack button is held.</summary>
    bool isAttackHeld;

    double nextClumsyBlow;

    /// <summary>The key for the player's work is held.</summary>
    public bool HoldsWorkKey { get; set; }

    /// <summary>Somebody is upon the player, who doesn't turn his back on him to work.</summary>
    public bool IsBeset => Time.Now - lastBeset < Guard;

    /// <summary>The player defends himself with the key for his work.</summary>
    public bool IsClumsy => HoldsWorkKey && IsBeset && !isAttackHeld && stickWay == Vector3.Zero;

    bool IsWarding => Time.Now < wardsUntil && !isAttackHeld && stickWay == Vector3.Zero && !PathFinding && !__hasPendingPathReq;

    bool HasHandsFull => mIsOpenChest || mInputAI is ArrivalAction || mySkillMgr is { IsCastingFarmSkill: true } or { IsAuto: true, WasLifeSkill: true };

    /// <summary>
    /// The player has struck at somebody or goes off while he is hunted, with the mouse. Wherever he stands from now on he wards off whoever is
    /// upon him: until they leave him alone, or he goes his way with the keys.
    /// </summary>
    public void StandGround()
    {
        wardsUntil = Time.Now + Wariness;
        nextClumsyBlow = Time.Now + Poise;
    }

    void LookUp()
    {
        var assailant = IsAlive && !IsCollecting && !IsDriving ? Danger.FindAssailant() : null;
        if (stickWay != Vector3.Zero && !IsLed)
            wardsUntil = double.NegativeInfinity;
        if (assailant is not null)
        {
            lastBeset = Time.Now;
            if (Time.Now < wardsUntil)
                wardsUntil = Time.Now + Wariness;
            if (HasHandsFull)
                Start(assailant);
        }

        StrikeBack(assailant);
    }

    /// <summary>A player who goes his way with the stick doesn't turn round.</summary>
    void Start(ICharacterUnit assailant)
    {
        DropInputAI();
        PathStop(false);
        StopWorkWhenStruck();
        if (mySkillMgr is { IsCastingFarmSkill: true })
            mySkillMgr.ForceStopSkill();
        if (stickWay == Vector3.Zero)
            FaceAtOnce(assailant.Position);
        Danger.Current.OnStarted();
    }

    void StrikeBack(ICharacterUnit? assailant)
    {
        if (assailant is null || !(IsClumsy || IsWarding) || Time.Now < nextClumsyBlow || mInputAI is not null || IsReeling || !CanUseSkill()
            || !Reaches(assailant))
            return;

        nextClumsyBlow = Time.Now + (IsClumsy ? Fumble : Poise);
        OnAttackButton(CharacterMsg.UseSkillClickOnce);
    }
}
