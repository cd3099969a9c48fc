using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A person who lives in the rest room of a home.</summary>
public sealed partial class NetHomeRestRole(ProtoRestRole proto)
{
    public ProtoRestRole Proto { get; } = proto;
}
