using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>With which of the account's roles the player enters the game; 0 stands for none.</summary>
public sealed class NetAccountData
{
    public NetAccountData() => RecentUsedCharacter = CurSelectedCharacter = 1;

    public NetAccountData(List<ProtoBasePlayerInfo> players) => RefreshPlayerInfo(players);

    public long RecentUsedCharacter { get; set; }

    public long CurSelectedCharacter { get; set; }

    public void RefreshPlayerInfo(List<ProtoBasePlayerInfo> players) =>
        RecentUsedCharacter = CurSelectedCharacter = players.Find(player => player.playerId != 0)?.playerId ?? 0;
}
