using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Counts deeds for life, and rewards each level of an achievement once.</summary>
sealed class Achievements : Activity
{
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.achieveList.AddRange(
        from row in Levels(player)
        select new PbAchieveInfo
        {
            achieveType = row.iAchieveType,
            achieveId = row.iID,
            completeNum = CountOf(player, row),
            isReceive = player.Get<AchievementState>().Taken.Contains(row.iID) ? 1 : 0,
        });

    protected override void Listen()
    {
        OnLogic<ProtoReceiveAchieveRewardRequest>((player, request) => Take(player, request.achieveType));
        On<Deed>(Count);
        OnWord("achieve", (player, words) => Set(player, words.Int(0), words.Int(1)));
    }

    static Goal GoalOf(CSVAchievement row) => Goal.Read(row.iBaseType, row.sParamValue);

    /// <summary>A role has a level before it has reached any.</summary>
    static int CountOf(Player player, CSVAchievement row) => Math.Max(
        player.Get<AchievementState>().Counts.GetValueOrDefault(row.iAchieveType),
        row.iBaseType == Goal.Level ? player.Get<RoleState>().Level : 0);

    static void Set(Player player, int type, int count)
    {
        player.Get<AchievementState>().Counts[type] = count;
        player.Send(new ProtoAchieveInfoChangeResponse { achieveType = type, completeNum = count });
    }

    /// <summary>Of each type the first level that isn't taken, or else the last.</summary>
    IEnumerable<CSVAchievement> Levels(Player player) =>
        from row in Server.Tables.CSVAchievement
        where row.iParamIdNext == 0 || !player.Get<AchievementState>().Taken.Contains(row.iID)
        group row by row.iAchieveType into levels
        select levels.MinBy(level => level.iCurrentLevel);

    void Count(Deed deed)
    {
        foreach (var row in Levels(deed.Player))
        {
            var before = deed.Player.Get<AchievementState>().Counts.GetValueOrDefault(row.iAchieveType);
            if (GoalOf(row).After(deed, before) is var count && count != before)
                Set(deed.Player, row.iAchieveType, count);
        }
    }

    void Take(Player player, int type)
    {
        if (Levels(player).FirstOrDefault(row => row.iAchieveType == type) is not { } row)
        {
            player.Tell("txt_server_not_yet");
            return;
        }

        var count = CountOf(player, row);
        var (itemId, number) = ConfigText.ToIITuple(row.sGift, '#');
        if (GiveOnce(player, count >= GoalOf(row).Count, player.Get<AchievementState>().Taken, row.iID, Items(itemId, number)))
            player.Send(new ProtoReceiveAchieveRewardResponse { achieveType = type, completeNum = count });
    }
}

[Saved("achievements")]
public sealed class AchievementState
{
    /// <summary>By the achievement's type.</summary>
    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>The rows of the levels whose reward is taken.</summary>
    public List<int> Taken { get; set; } = [];
}
