using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>
/// Lets a player who has his hands full look up in time. The key that he still holds for his work then strikes at whoever is upon him, but
/// not half as fast as the one for it.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Seconds for which a player stays on his guard when nobody is upon him any more.</summary>
    const double Guard = 0.8;

    /// <summary>Seconds from one clumsy blow to the next.</summary>
    const double Fumble = 1.45;

    double lastBeset = double.NegativeInfinity;

    /// <summary>The attack button is held.</summary>
    bool isAttackHeld;

    double nextClumsyBlow;

    /// <summary>The key for the player's work is held.</summary>
    public bool HoldsWorkKey { get; set; }

    /// <summary>Somebody is upon the player, who doesn't turn his back on him to work.</summary>
    public bool IsBeset => Time.Now - lastBeset < Guard;

    /// <summary>The player defends himself with the key for his work.</summary>
    public bool IsClumsy => HoldsWorkKey && IsBeset && !isAttackHeld && stickWay == Vector3.Zero;

    bool HasHandsFull => mIsOpenChest || mInputAI is ArrivalAction || mySkillMgr is { IsCastingFarmSkill: true } or { IsAuto: true, WasLifeSkill: true };

    void LookUp()
    {
        var assailant = IsAlive && !IsCollecting && !IsDriving ? Danger.FindAssailant() : null;
        if (assailant is not null)
        {
            lastBeset = Time.Now;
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
        if (assailant is null || !IsClumsy || Time.Now < nextClumsyBlow || mInputAI is not null || IsReeling || !CanUseSkill()
            || !IsInReach(assailant.Position, (assailant.CProperty?.ColliderSize.X ?? 0) / 2))
            return;

        nextClumsyBlow = Time.Now + Fumble;
        OnAttackButton(CharacterMsg.UseSkillClickOnce);
    }
}
