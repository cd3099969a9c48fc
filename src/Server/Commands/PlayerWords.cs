namespace Server;

/// <summary>The GM words for what every player has: things, money, level, needs and time.</summary>
sealed class PlayerWords : Feature
{
    const int GoldId = 1;
    const int Rested = 100015;

    static readonly int[] Unhurt = [100020, 100021];

    protected override void Listen()
    {
        OnWord("addItem", (player, words) => AddItem(player, words.Int(0), words.Int(1, 1)));
        OnWord("addBuff", (player, words) => AddBuff(player, words.Int(0)));
        OnWord("level", (player, words) => Raise(player, words.Int(0)));
        OnWord("exp", (player, words) => player.AddExperience(Server, words.Int(0)));
        OnWord("gold", (player, words) => player.AddGold(words.Int(0) - player.Get<Purse>().Gold));
        OnWord("silver", (player, words) => player.AddSilver(words.Int(0) - player.Get<Purse>().Silver));
        OnWord("time", (_, words) => Server.Clock.Advance(words.Seconds(0)));
        OnVital("health", state => state.Health, (vitals, by) => vitals.AddHealth(by));
        OnVital("hunger", state => state.Hunger, (vitals, by) => vitals.AddHunger(by));
        OnVital("thirst", state => state.Thirst, (vitals, by) => vitals.AddThirst(by));
        OnVital("mind", state => state.Mind, (vitals, by) => vitals.AddMind(by));
        OnVital("stamina", state => state.Stamina, (vitals, by) => vitals.AddStamina(by));
        OnVital("infection", state => state.Infection, (vitals, by) => vitals.AddInfection(by));
        OnVital("pollution", state => state.Pollution, (vitals, by) => vitals.AddPollution(by));
    }

    /// <summary>A word that sets a value.</summary>
    void OnVital(string word, Func<VitalState, int> now, Action<Vitals, int> add) =>
        OnWord(word, (player, words) => add(new Vitals(Server, player), words.Int(0) - now(player.Get<VitalState>())));

    void AddItem(Player player, int itemId, int count)
    {
        if (itemId == GoldId)
        {
            player.AddGold(count);
            return;
        }

        if (Server.Tables.Item(itemId) is null || count <= 0)
            throw new GmException($"there are no {count} of item {itemId}");

        var bags = new Bags(Server, player);
        var left = bags.Give(itemId, count);
        bags.Tell();
        if (left > 0)
            throw new GmException($"{left} of item {itemId} found no room");
    }

    void AddBuff(Player player, int buffId)
    {
        if (Unhurt.Contains(buffId))
        {
            player.Get<VitalState>().IsUnhurt = true;
            return;
        }

        if (buffId != Rested)
            throw new GmException($"the buffs are {Rested} and {string.Join(", ", Unhurt)}");

        foreach (var word in new[] { "health", "hunger", "thirst", "mind", "stamina" })
            Server.Feature<GmLines>().Run(player, $"{word}:{short.MaxValue}");
    }

    void Raise(Player player, int level)
    {
        var role = player.Get<RoleState>();
        var needed = Server.Tables.CSVLevel.Where(row => row.iLevel >= role.Level && row.iLevel < level).Sum(row => row.lExp);
        player.AddExperience(Server, (int)needed - role.Experience);
    }
}
