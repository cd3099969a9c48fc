using System.Numerics;
using Engine;
using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>A rescue with no more seconds left than this has run to its end.</summary>
    const float RescueSlack = 0.1f;

    const float DefaultRescueTime = 5;

    /// <summary>Metres from which others see that somebody isn't dead who reaches for something.</summary>
    internal const float Watchful = 8;

    readonly Drift drift = new();

    /// <summary>Seconds in which all blows have ended that had begun when a player let himself fall.</summary>
    const double Fall = 1.6;

    /// <summary>Seconds in which a player who lets himself fall in a fight may still strike from habit.</summary>
    const double Habit = 0.4;

    /// <summary>Seconds for which those who have turned their backs on somebody dead don't notice that he has risen.</summary>
    const double Disbelief = 4;

    /// <summary>When the player last rose from playing dead.</summary>
    double rose = double.NegativeInfinity;

    /// <summary>When the player last lay down as if dead, and until when he lets himself fall.</summary>
    double layDown, goesDownUntil;

    /// <summary>Seconds left of the rescue that the player carries out.</summary>
    float mfRescureTimeCouting = -1;

    /// <summary>The call for help over the player's head.</summary>
    SceneObject? mRescureSign;

    /// <summary>The player was dead when he came into the scene, and has not been told yet.</summary>
    bool cameBackDead;

    /// <summary>The player gets up again and can die anew.</summary>
    public void ReliveSelf()
    {
        AnimController?.ResumeIdle(0);
        SetCollider(true);
        mbDeadEvtCalled = false;
        mnRescurerNetSN = 0;
        Stay();
        Post(UIMsg.MsgCode.ExitNearDead);
        RemoveRescueSign();
    }

    /// <summary>Tells how far the player has come with rescuing another player, or that he has treated his hero.</summary>
    public void SendRescure(int unitSrl, int state)
    {
        var patient = SceneUnitContainer.GetUnit<CharacterPlayer>(unitSrl);
        if (Battle is not null || patient is NetPawn)
        {
            Onlookers?.C2SRescuedFriend(unitSrl, state);
            return;
        }

        if (state != (int)ERescueSate.Success || patient?.playerProperty is not { IsNearDeathState: true, CurWeakTime: not 0 })
            return;

        if (patient is HeroComponent { playerProperty: HeroProperty hero })
            NetworkManager.Instance.MapProxy?.C2SHeroTreat(hero.NetSrl);
        else
            MyLog.Log("未找到救治的英雄");
    }

    /// <summary>Somebody helps the player up. After a success he stays held until his hit points are back.</summary>
    public void OnNetRescured(int rescuer, int state)
    {
        switch ((ERescueSate)state)
        {
            case ERescueSate.Start:
                var skill = LocalData.Instance.Skills.GetValueOrDefault(myPlayerInfo?.csvData.iRescureSkill ?? 0);
                Post(UIMsg.MsgCode.StartRealtimMapRescure, mnSceneSrl, skill?.fSkillTotalTime ?? DefaultRescueTime);
                mnRescurerNetSN = rescuer;
                ForceStop();
                break;
            case ERescueSate.Cancel:
                mnRescurerNetSN = 0;
                Post(UIMsg.MsgCode.StopRealtimMapRescure);
                break;
            case ERescueSate.Success:
                Post(UIMsg.MsgCode.StopRealtimMapRescure);
                break;
        }
    }

    /// <summary>Leaves whatever the player has in hand, so that he can fall where he stands.</summary>
    public void LeaveOff()
    {
        StopAutoCollecting();
        DropInputAI();
        CancelOpenBox();
        isHoldWaiting = false;
        mySkillMgr?.AutoCastStop();
        SkillMgr?.ForceStopSkill();
        mWeaponEquip?.RestoreNormal();
    }

    /// <summary>For a moment nobody expects somebody who was dead. Nor is he seen who is about to get down again after his work.</summary>
    public override bool IsStealthy =>
        base.IsStealthy || Time.Now - rose < Disbelief || (crouchesAgain && mySkillMgr is { RunningSkill: null });

    bool HasJustLainDown => IsFakingDeath && Time.Now - layDown < Habit;

    public override bool IsGoingDown => Time.Now < goesDownUntil;

    /// <summary>The player means to play dead, though he may still reel from the last blow.</summary>
    public void GoDown()
    {
        goesDownUntil = Time.Now + Fall;
        wardsUntil = double.NegativeInfinity;
        isHoldWaiting = false;
    }

    /// <summary>Whoever lies in water is to be seen.</summary>
    void Float()
    {
        var before = drift.Height;
        drift.Update(IsFakingDeath || !IsAlive, Position);
        if (drift.Height != before && mGo.Exists())
            mGo.Transform.LocalPosition = new Vector3(0, (playerProperty?.ModelYOffset ?? 0) + drift.Height, 0);
    }

    /// <summary>
    /// Whoever plays dead reaches for nothing while somebody near would see it, and reads why. Only a step shows that he means to get up.
    /// </summary>
    public bool MustLieStill()
    {
        if (!IsFakingDeath || !Danger.IsFoeBeside(Watchful))
            return false;

        ShowTip("txt_fake_death_watched");
        return true;
    }

    /// <summary>A player who dresses his wounds or eats isn't dead.</summary>
    public void Stir() => CancelFakeDeath();

    /// <summary>Lies down as if dead; all who were after the player forget him and go back.</summary>
    public void EnterFakeDeath()
    {
        IsFakingDeath = IsAIInvisible = true;
        layDown = Time.Now;
        TurnToFall(-Vector3.UnitZ);
        GoDown();
        StopAutoCollecting();
        ForceStop();
        mySkillMgr?.OnMonsterGone();
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            (mobs[i] as AIDriveComponent)?.ClearHatredNGoBornPos();
            (mobs[i] as AIDrivePlayer)?.ClearHatredNGoBornPos();
            mMonsterLockedMe.Remove(mobs[i].Srl);
        }
    }

    public void CancelFakeDeath()
    {
        if (!IsFakingDeath)
            return;

        // Standing up from a crouch posts a message, which leads here again.
        IsFakingDeath = IsAIInvisible = false;
        goesDownUntil = 0;
        rose = Time.Now;
        AnimController?.ResumeIdle(0);
    }

    public override void OnDeadDone()
    {
        base.OnDeadDone();
        mnRescurerNetSN = 0;
        if (myPlayerInfo is { IsSyncMap: true, IsPutAshore: false, CurMapCfg: { } map })
        {
            var place = NetData.Instance.FallenAt = new FallenPlace(map.sMapRes, Position);
            place.Remember(myPlayerInfo.PlayerId);
        }

        NetworkManager.Instance.MapProxy?.ProtoDeathResquest(new());
    }

    /// <summary>Runs in every frame near death, until the time in which help can come is over.</summary>
    protected override void OnCharacterDead()
    {
        StopAutoCollecting();
        DropInputAI();
        SetCollider(false);
        if (myPlayerInfo is { IsNearDeathState: true, DeadWaitTime: > 0 })
            return;

        RemoveRescueSign();
        ForceStop();
        base.OnCharacterDead();
    }

    /// <summary>A player who lost the link while he was down doesn't fall again, but has to hear of his death to get up.</summary>
    void RecallDeath()
    {
        if (!cameBackDead || AnimController is null || LoadingSceneComponent.isLoading)
            return;

        cameBackDead = false;
        if (!IsAlive)
            OnDeadDone();
    }

    /// <summary>A player who goes down breaks off what he is doing, and can only crawl.</summary>
    void OnNearDeath()
    {
        if (myPlayerInfo is not { IsNearDeathState: true } info)
            return;

        CancelFakeDeath();
        Post(UIMsg.MsgCode.ResetUseSkill);
        SkillMgr?.ForceStopSkill();
        IsBattleMove = false;
        AnimController?.OnIdleStateSwitch();
        SendStrangersOff();
        if (info.MapCombatMode == 0 || mRescureSign.Exists())
            return;

        mRescureSign = BuiltIn.Load<Template>(PathDef.RescureSign)?.Instantiate(Object);
        mRescureSign?.SetLayers(Object.Layer);
    }

    void SendStrangersOff()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not AIDrivePlayer stranger)
                continue;

            stranger.OnPlayerDown();
            mMonsterLockedMe.Remove(stranger.Srl);
        }
    }

    void RemoveRescueSign()
    {
        mRescureSign?.Destroy();
        mRescureSign = null;
    }

    bool IsRescueSkill(int skillId) => skillId == myPlayerInfo?.csvData.iRescureSkill;

    void BeginRescue(float seconds)
    {
        SendRescure(mnRescureTargetNetSN, (int)ERescueSate.Start);
        mfRescureTimeCouting = seconds;
        Post(UIMsg.MsgCode.StartRealtimMapRescure, mnSceneSrl, seconds);
    }

    void EndRescue()
    {
        // The skill ends before this frame is counted, which a slow frame must not turn into a failure.
        var isComplete = mfRescureTimeCouting <= MathF.Max(RescueSlack, Time.Delta);
        if (!isComplete)
            SceneUnitContainer.GetUnit<CharacterPlayer>(mnRescureTargetNetSN)?.mnRescurerNetSN = 0;
        SendRescure(mnRescureTargetNetSN, (int)(isComplete ? ERescueSate.Success : ERescueSate.Cancel));
        mnRescureTargetNetSN = 0;
        mfRescureTimeCouting = -1;
        Post(UIMsg.MsgCode.StopRealtimMapRescure);
    }
}
