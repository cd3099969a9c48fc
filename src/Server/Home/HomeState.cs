using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player has built at home.</summary>
[Saved("home")]
public sealed class HomeState
{
    public List<ProtoHomeBuilding> Buildings { get; set; } = [];
}
