/*
 * Carries orders for characters: Bus.Post wraps a MsgCode and an optional payload in it and puts
 * it on the message bus. The payload is an untyped object, so the compiler doesn't notice when a
 * sender passes another type than the receiver expects.
 */
namespace Zell.Messages;

/// <summary>Tells the main player and the companion hero what to do.</summary>
public sealed class CharacterMsg(CharacterMsg.MsgCode code, object? data = null) : Message<CharacterMsg.MsgCode>(code, data)
{
    /// <summary>
    /// This and the two numbers below tell the stages of a button press apart. They are plain ints
    /// and no message codes, whose values begin at 1000.
    /// </summary>
    public const int UseSkillClickOnce = 0;

    /// <summary>The button has been held for more than 0.25 seconds.</summary>
    public const int UseSkillPressDown = 1;

    public const int UseSkillPressUp = 2;

    public enum MsgCode
    {
        RefreshGroundInteraction = 1000,
        JoystickMoveStart = 1001,
        JoystickMoveEnd = 1002,
        EditorUseSkill = 1003,
        UseSkill = 1004,
        UseLifeSkill = 1005,
        UseCollectSkill = 1006,
        SnycAppearance = 1007,
        StopPathMove = 1008,
        ToggleCrouch = 1009,
        ToggleCrouchHero = 1010,
        AutoCollect = 1011,
        LockedByMonster = 1012,
        UnLockedByMonster = 1013,
        PlayBuildAction = 1014,
        NearDeath = 1015,
        PlayOpenBox = 1016,
        CollectToolRemoved = 1017,
        OpenSyncChest = 1018,
        OpenBattleChest = 1019,
        PickUpItem = 1020,
        UseBandageSkill = 1021,
        EnterFakeDeath = 1022,
        UseRescureSkill = 1023,
        Rescured = 1024,
        PlayUnlockHomeBox = 1025,
        OnCageBuildSlash = 1026,
        OnChariotMoveStart = 1027,
        OnChariotMove = 1028,
        OnChariotMoveEnd = 1029,
        RefreshNavMesh = 1030,
    }
}
