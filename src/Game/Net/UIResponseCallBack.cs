using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>What a panel wants done once a team or clan has answered.</summary>
public interface UIResponseCallBack
{
    /// <summary>The server also sends a clan's members unasked, and that is no answer to anything else.</summary>
    bool AwaitsMembers => false;

    void Run();

    void Run(List<ProtoGentesMember> members);
}
