using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>What a panel wants done once a team or clan has answered.</summary>
public interface UIResponseCallBack
{
    void Run();

    void Run(List<ProtoGentesMember> members);
}
