using System.Numerics;
using Zell.Scene;

namespace Zell.Messages;

/// <summary>A number that floats up from a place: the payload of <see cref="UIMsg.MsgCode.FloatingText"/>.</summary>
public sealed class UIFloatTextMsg(UIFloatTextMsg.EUITextMsgCode code)
{
    public enum EUITextMsgCode
    {
        None = 0,
        Healing = 1,
        Damage = 2,
        AddExp = 4,
        Infect = 5,
    }

    public EUITextMsgCode Code { get; set; } = code;

    public Vector3 position { get; set; }

    /// <summary>Whose number it is. It goes along with him, so that nobody is thrown back under his own number.</summary>
    public ICharacterUnit? owner { get; set; }

    public int number { get; set; }

    public bool isFriendlyDamage { get; set; }

    public bool isPlayer { get; set; }

    /// <summary>The blow came from a crouch.</summary>
    public bool isSneak { get; set; }

    public float scaleFactor { get; set; } = 1;
}
