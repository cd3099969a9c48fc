using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;
using Code = Zell.Messages.CharacterMsg.MsgCode;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>What the player can ask for only by giving up what he is walking to.</summary>
    static readonly Code[] newPlans = [Code.JoystickMoveStart, Code.JoystickMoveEnd, Code.SnycAppearance, Code.ToggleCrouch];

    /// <summary>The serials of the monsters that go for the player.</summary>
    readonly HashSet<int> mMonsterLockedMe = [];

    /// <summary>Does what is asked of the player. Until he can act, only the news of monsters is kept.</summary>
    public void Handle(CharacterMsg message)
    {
        if (AnimController is null || LoadingSceneComponent.isLoading)
        {
            if (message.Code is Code.LockedByMonster or Code.UnLockedByMonster)
                mqMsg.Enqueue(message);
            return;
        }

        if (newPlans.Contains(message.Code))
        {
            mInputAI?.OnStop();
            mInputAI = null;
        }

        Act(message.Code, message.Data);
    }

    void Act(Code code, object? data)
    {
        switch (code)
        {
            case Code.JoystickMoveStart:
                OnJoystickMoved(data is JoystickMoveStartData stick ? stick.direction : Vector3.Zero);
                break;
            case Code.JoystickMoveEnd:
                OnJoystickMoveEnd();
                break;
            case Code.EditorUseSkill when data is int skill:
                SkillMgr?.EditorUseSkill(skill);
                break;
            case Code.UseSkill when data is CharacterMsg.UseSkillPressUp:
                mySkillMgr?.AutoCastStop();
                break;
            case Code.SnycAppearance:
                SnycAppearance();
                break;
            case Code.StopPathMove:
                PathStop(false);
                break;
            case Code.ToggleCrouch:
                ToggleCrouching();
                WyxGameService.messageBus.Post(new CharacterMsg(Code.ToggleCrouchHero));
                break;
            case Code.LockedByMonster when data is int monster:
                mMonsterLockedMe.Add(monster);
                break;
            case Code.UnLockedByMonster when data is int monster:
                mMonsterLockedMe.Remove(monster);
                break;
            case Code.PlayBuildAction:
                AnimController?.OnIdleStateSwitch();
                mWeaponEquip?.Show(data is false);
                break;
            case Code.RefreshNavMesh:
                Object.Get<NavMeshBuilder>()?.Rebuild();
                break;
        }
    }
}
