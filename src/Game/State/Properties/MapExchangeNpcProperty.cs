using System.Numerics;

namespace Zell.Character;

/// <summary>A person who trades once the player has opened the way.</summary>
public sealed class MapExchangeNpcProperty(bool isUnlocked, int generatorId, Queue<Vector3>? pns) : TalkableNpcProperty(generatorId, pns)
{
    bool mbIsUnlocked = isUnlocked;

    public override bool IsComplete => mbIsUnlocked;

    public void SetUnlocked() => mbIsUnlocked = true;
}
