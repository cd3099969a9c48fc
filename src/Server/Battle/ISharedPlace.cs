using System.Numerics;
using Zell.Network;

namespace Server;

/// <summary>A place where several players see the same.</summary>
interface ISharedPlace
{
    void Tell<T>(T message, Player? except = null) where T : ProtoMessage, IFromNode;

    /// <summary>One of them by his id; null for anybody else.</summary>
    SharedPlayer? Find(long id);

    /// <summary>Whether two of them help each other, and don't fight.</summary>
    bool AreAtPeace(SharedPlayer one, SharedPlayer other);

    /// <summary>For a thing that all of them see.</summary>
    long NewSerial();

    /// <summary>A free place so far from another, or else that one.</summary>
    Vector3 Around(Vector3 centre, float distance);
}
