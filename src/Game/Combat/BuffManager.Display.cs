using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The buffs of a unit, and what hits do to it.</summary>
public partial class BuffManager
{
    const float Side = 0.2f;
    const float LeastRise = 0.1f;
    const float MostRise = 0.3f;

    /// <summary>A number that floats up beside a unit.</summary>
    public static UIMsg CreateDamageDisplay(ICharacterUnit owner, int value, UIFloatTextMsg.EUITextMsgCode kind)
    {
        var random = World.Current.Random;
        var offset = new Vector3(random.Range(-Side, Side), 1 + random.Range(LeastRise, MostRise), random.Range(-Side, Side));
        return new UIMsg(UIMsg.MsgCode.FloatingText, new UIFloatTextMsg(kind)
        {
            position = owner.Position + 2 * offset,
            number = Math.Abs(value),
            isFriendlyDamage = SceneUnitContainer.IsFriendUnit(owner.Srl),
            isPlayer = owner == SceneUnitContainer.MainPlayer,
        });
    }
}
