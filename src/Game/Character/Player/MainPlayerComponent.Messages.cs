using System.Collections.Frozen;
using System.Numerics;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Code = Zell.Messages.CharacterMsg.MsgCode;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>
    /// What the player can ask for only by giving up what he is walking to, each with the action that is under way for the
    /// same wish and goes on instead.
    /// </summary>
    static readonly FrozenDictionary<Code, Type?> newPlans = new Dictionary<Code, Type?>
    {
        [Code.JoystickMoveStart] = typeof(DelayAtkSkillTurnCaster),
        [Code.JoystickMoveEnd] = null,
        [Code.UseSkill] = typeof(DelayAtkSkillCaster),
        [Code.UseCollectSkill] = typeof(DelayCollectSkillCaster),
        [Code.SnycAppearance] = null,
        [Code.ToggleCrouch] = null,
        [Code.AutoCollect] = null,
        [Code.PlayOpenBox] = typeof(DelayCastOpenchest),
        [Code.OpenSyncChest] = typeof(DelayCastOpenSyncChest),
        [Code.PickUpItem] = typeof(DelayPickupItemCaster),
        [Code.UseBandageSkill] = null,
        [Code.EnterFakeDeath] = null,
        [Code.UseRescureSkill] = null,
    }.ToFrozenDictionary();

    /// <summary>Does what is asked of the player. Until he can act, only the news of monsters is kept.</summary>
    public void Handle(CharacterMsg message)
    {
        if (AnimController is null || LoadingSceneComponent.isLoading)
        {
            if (message.Code is Code.LockedByMonster or Code.UnLockedByMonster)
                mqMsg.Enqueue(message);
            else if (message.Code is Code.RefreshGroundInteraction)
                searched = null;
            return;
        }

        if (message is { Code: Code.UseSkill, Data: not CharacterMsg.UseSkillPressUp } && HasJustLainDown)
            return;

        if (message.Code is Code.JoystickMoveStart or Code.JoystickMoveEnd && GoesOnReaching(message.Data as JoystickMoveStartData))
            return;

        // Whoever lets go on his last steps to somebody no longer means to strike him again and again.
        var isLettingGo = message is { Code: Code.UseSkill, Data: CharacterMsg.UseSkillPressUp };
        if (!(isLettingGo && IsSteppingUp) && newPlans.TryGetValue(message.Code, out var sameWish))
        {
            if (mInputAI is { Done: false } && mInputAI.GetType() == sameWish)
                return;

            DropInputAI();
            if (message.Code is not (Code.JoystickMoveStart or Code.JoystickMoveEnd or Code.EnterFakeDeath) && !isLettingGo)
                CancelFakeDeath();
        }

        HearMoveOrder(message.Code, message.Data);
        HearFightOrder(message.Code, message.Data);
        HearGatherOrder(message.Code, message.Data);
    }

    void HearMoveOrder(Code code, object? data)
    {
        switch (code)
        {
            case Code.RefreshGroundInteraction:
                RefreshGroundInteraction(Position);
                break;
            case Code.JoystickMoveStart:
                OnJoystickMoved(data is JoystickMoveStartData stick ? stick.direction : Vector3.Zero);
                break;
            case Code.JoystickMoveEnd:
                OnJoystickMoveEnd();
                break;
            case Code.SnycAppearance:
                SnycAppearance();
                break;
            case Code.StopPathMove:
                PathStop(false);
                break;
            case Code.ToggleCrouch:
                ToggleCrouching();
                Post(Code.ToggleCrouchHero);
                break;
            case Code.PlayBuildAction:
                AnimController?.OnIdleStateSwitch();
                mWeaponEquip?.Show(data is false);
                break;
            case Code.RefreshNavMesh:
                Object.Get<Engine.NavMeshBuilder>()?.Rebuild();
                break;
        }
    }

    void HearFightOrder(Code code, object? data)
    {
        switch (code)
        {
            case Code.EditorUseSkill when data is int skill:
                SkillMgr?.EditorUseSkill(skill);
                break;
            case Code.UseSkill when data is int useType:
                isAttackHeld = useType == CharacterMsg.UseSkillPressDown;
                if (useType != CharacterMsg.UseSkillPressUp)
                    TakeOver();
                OnAttackButton(useType);
                break;
            case Code.LockedByMonster when data is int monster:
                mMonsterLockedMe.Add(monster);
                break;
            case Code.UnLockedByMonster when data is int monster:
                mMonsterLockedMe.Remove(monster);
                break;
            case Code.NearDeath:
                OnNearDeath();
                break;
            case Code.UseBandageSkill when myPlayerInfo is { } info:
                SkillMgr?.UseSkillGroup(info.csvData.iBandageSkill);
                break;
            case Code.EnterFakeDeath when myPlayerInfo is { } info:
                SkillMgr?.UseSkillGroup(info.csvData.iFakeDeadSkill);
                break;
            case Code.UseRescureSkill when data is NetRescureInfo patient && myPlayerInfo is { } info:
                mnRescureTargetNetSN = patient.NetSrl;
                if (SceneUnitContainer.GetUnit(patient.NetSrl) is { Position: var place })
                    FaceAtOnce(place);

                // Whoever helps breaks off his own blow.
                if (SkillMgr?.RunningSkill is { Data.iSkillID: var running } && !IsRescueSkill(running))
                    SkillMgr.ForceStopSkill();
                SkillMgr?.UseSkillGroup(info.csvData.iRescureSkill);
                break;
            case Code.Rescured when myPlayerInfo is { HasDied: false }:
                myPlayerInfo?.Relived();
                ReliveSelf();
                break;
            case Code.OnCageBuildSlash when data is NetHomeBuildCage cage:
                SlashCagePrisoner(cage);
                break;
        }
    }

    void HearGatherOrder(Code code, object? data)
    {
        switch (code)
        {
            case Code.UseLifeSkill when data is CharacterMsg.UseSkillPressDown:
                BeginGathering();
                break;
            case Code.UseLifeSkill when data is CharacterMsg.UseSkillPressUp:
                EndGathering();
                break;
            case Code.UseCollectSkill:
                CollectAtFocus();
                break;
            case Code.AutoCollect when data as bool? != IsCollecting:
                // The guide wants the player's own hands.
                if (data is false)
                    ShowTip("txt_auto_off");
                ToggleAutoCollecting();
                break;
            case Code.PlayOpenBox:
                GoToMapBox(data as long?);
                break;
            case Code.CollectToolRemoved:
                OnCollectToolRemoved();
                break;
            case Code.OpenSyncChest or Code.OpenBattleChest:
                GoToSyncChest(data);
                break;
            case Code.PickUpItem when data is PickUpItemData item:
                PickUp(item);
                break;
            case Code.PlayUnlockHomeBox when CanUseSkill():
                GoToHomeBox(data as long?);
                break;
        }
    }
}
