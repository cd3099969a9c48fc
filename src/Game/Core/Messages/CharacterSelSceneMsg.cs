namespace Zell.Messages;

/// <summary>Tells the scene where a role is chosen what the player does.</summary>
public sealed class CharacterSelSceneMsg(CharacterSelSceneMsg.MsgCode code) : Message<CharacterSelSceneMsg.MsgCode>(code)
{
    public enum MsgCode
    {
        SwitchCharacter = 3000,
        SwitchClass = 3001,
        RotateCharacter = 3002,
    }
}
