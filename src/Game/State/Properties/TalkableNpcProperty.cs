using System.Numerics;
using CSV;

namespace Zell.Character;

/// <summary>A person to talk to.</summary>
public abstract class TalkableNpcProperty(int generatorId, Queue<Vector3>? pns) : FriendNpcProperty(generatorId, pns)
{
    /// <summary>The person has nothing more to offer.</summary>
    public abstract bool IsComplete { get; }

    public string SpeakLine1 => NpcData?.sSpeakLine1 ?? "";

    public string SpeakLine2 => NpcData?.sSpeakLine2 ?? "";

    /// <summary>Null when the tables don't know what the person says.</summary>
    public new CSVFriendNPCGenerator? csvData => NpcData;
}
