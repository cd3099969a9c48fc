using Game.ServerCore.pb;

namespace Server;

/// <summary>Sends new roles onto the ferry, and keeps what their clients tell of the guide.</summary>
[After(typeof(RoleCreation))]
sealed class Guide : Feature
{
    const int Narrating = 0;
    const int AllDone = 2;
    const int LongestNote = 4096;

    /// <summary>Nothing heals by itself. These will do until a player has found out that he can make more.</summary>
    const int FirstBandages = 3;

    /// <summary>What a long crossing with one thermos has taken from everybody by the time the story begins.</summary>
    const int CrossingHunger = 50, CrossingThirst = 60;

    /// <summary>Nobody falls, sickens or goes hungry before he has been told how to play.</summary>
    public static bool Shelters(Player player) => Admits(player, player.Get<LocationState>().Entered);

    /// <summary>The ferry takes only those whose story hasn't gone further.</summary>
    public static bool Admits(Player player, int mapId) => mapId == MapConfig.Ferry && player.Get<StoryState>().Guide is { judgeId: Narrating };

    /// <summary>The guide has shown the player everything.</summary>
    public static bool IsOver(Player player) => player.Get<StoryState>().Guide is not { judgeId: not AllDone };

    protected internal override void OnCreated(Player player)
    {
        var story = player.Get<StoryState>();
        if (Server.Switches.SkipsGuide || Server.Tables.Map(MapConfig.Ferry) is null)
        {
            story.Guide = new ProtoPlayerGuideInfo { judgeId = AllDone, etcJson = """{"zombie_wave":1}""" };
            return;
        }

        story.Guide = new ProtoPlayerGuideInfo { judgeId = Narrating, etcJson = "{}" };
        new Bags(Server, player).Belt.Add(ItemAll.Bandage, FirstBandages);
        var vitals = player.Get<VitalState>();
        vitals.Hunger = Math.Max(0, vitals.Hunger - CrossingHunger);
        vitals.Thirst = Math.Max(0, vitals.Thirst - CrossingThirst);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.guideInfo = player.Get<StoryState>().Guide;

    protected override void Listen() => OnLogic<ProtoCommitGuideInfoRequest>(Keep);

    /// <summary>There is no way back onto the ferry, and a player who has left it stands before his home, unhurt.</summary>
    void Keep(Player player, ProtoCommitGuideInfoRequest request)
    {
        var story = player.Get<StoryState>();
        if (request.info is not { etcJson.Length: <= LongestNote } info || (info.judgeId == Narrating && story.Guide?.judgeId != Narrating))
            return;

        if (Shelters(player) && info.judgeId is not (Narrating or AllDone))
        {
            var vitals = new Vitals(Server, player);
            vitals.AddHealth(vitals.MostHealth - player.Get<VitalState>().Health);
            player.Get<LocationState>().Entered = 0;
        }

        story.Guide = info;
    }
}
