namespace Zell.GameData;

partial class NetData
{
    long heldClanId;

    [PlayersOwn] public NetClan? MyClan { get; set; }

    [PlayersOwn] public NetOtherClans? OtherClan { get; set; }

    [PlayersOwn] public NetClanBuilds? ClanBuilds { get; set; }

    [PlayersOwn] public NetClanShop? ClanShop { get; set; }

    /// <summary>Clanmates defend their buildings, and the player isn't with them yet.</summary>
    [PlayersOwn] public bool IsClanCalled { get; set; }

    /// <summary>Drops all that is known of another clan than this one. The record of one that was left stays until the next.</summary>
    public void ChangeClan(long clanId)
    {
        if (clanId == heldClanId)
            return;

        heldClanId = clanId;
        if (clanId != 0)
            MyClan = null;
        ClanBuilds = null;
        ClanShop = null;
        ClansManager.Clear();
        ChatDatas?.SaveClansChatMsgList.Clear();
        MainPlayerData?.HasNewClanJoinMsg = false;
    }
}
