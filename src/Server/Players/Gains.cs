using Game.ServerCore.pb;

namespace Server;

/// <summary>Gives players money and experience, and takes money.</summary>
public static class Gains
{
    /// <summary>A new level gives back this part of one's health: about as much as a bandage.</summary>
    const int Breath = 4;

    public static void AddGold(this Player player, long amount)
    {
        var purse = player.Get<Purse>();
        purse.Gold += amount;
        player.Send(new ProtoUpdateGoldInfoResponse { golds = purse.Gold });
    }

    /// <summary>Takes nothing and answers false when the player has too little.</summary>
    public static bool SpendGold(this Player player, long amount)
    {
        if (amount < 0 || player.Get<Purse>().Gold < amount)
            return false;

        player.AddGold(-amount);
        player.Raise(new GoldSpent(player, amount));
        return true;
    }

    public static void AddSilver(this Player player, long amount)
    {
        var purse = player.Get<Purse>();
        purse.Silver += amount;
        player.Send(new ProtoUpdateSilverInfoResponse { silver = purse.Silver });
    }

    /// <summary>Takes nothing and answers false when the player has too little.</summary>
    public static bool SpendSilver(this Player player, long amount)
    {
        if (amount < 0 || player.Get<Purse>().Silver < amount)
            return false;

        player.AddSilver(-amount);
        return true;
    }

    /// <summary>On the last level, which asks for no experience, nobody gains any.</summary>
    public static bool IsFullyGrown(this Player player, LocalServer server) =>
        server.Tables.CSVLevel.Find(row => row.iLevel == player.Get<RoleState>().Level) is { lExp: 0 };

    /// <summary>Each level asks for its own experience and brings points for blueprints, strength and a rest.</summary>
    public static void AddExperience(this Player player, LocalServer server, int amount)
    {
        if (amount <= 0 || player.IsFullyGrown(server))
            return;

        var role = player.Get<RoleState>();
        var before = role.Level;
        role.Experience += amount;
        while (server.Tables.CSVLevel.Find(row => row.iLevel == role.Level) is { lExp: > 0 } level
            && role.Experience >= level.lExp
            && server.Tables.CSVLevel.Exists(row => row.iLevel == role.Level + 1))
        {
            role.Experience -= (int)level.lExp;
            role.Level++;
            player.Get<Purse>().Points += level.iPoint;
            player.Send(new ProtoUpdatePointInfoResponse { points = player.Get<Purse>().Points });
        }

        if (role.Level > before)
            Refresh(player, server);
        player.Send(new ProtoUpdateExpAndLevelInfoResponse { exp = role.Experience, level = role.Level, addExp = amount });
        if (role.Level > before)
            server.Raise(new LevelReached(player, role.Level));
    }

    /// <summary>Whoever gains a level is stronger and has his breath back. Wounds still want dressing, and it helps nobody up.</summary>
    static void Refresh(Player player, LocalServer server)
    {
        PlayerAttributes.Tell(server, player);
        var vitals = new Vitals(server, player);
        if (player.IsUp())
            vitals.AddHealth(vitals.MostHealth / Breath);
        vitals.AddStamina(vitals.MostStamina - player.Get<VitalState>().Stamina);
    }
}
