using Game.ServerCore.pb;

namespace Server;

/// <summary>Opens the shores of the global map to players whose level is high enough.</summary>
sealed class Nations : Feature
{
    const int Opened = 1;

    protected override void Listen()
    {
        OnLogic<ProtoWorldNationRequest>((player, _) =>
        {
            var answer = new ProtoWorldNationResponse();
            answer.nations.AddRange(player.Get<NationState>().Opened.Select(Describe));
            player.Send(answer);
        });
        OnLogic<ProtoWorldUnlockNationRequest>(Open);
    }

    static ProtoWorldNationInfo Describe(int id) => new() { nationId = id, nationState = Opened };

    void Open(Player player, ProtoWorldUnlockNationRequest request)
    {
        if (!Server.Tables.CSVGlobalMap.Exists(row => row.iNationID == request.nationId
            && row.iUnlockLevel <= player.Get<RoleState>().Level))
        {
            player.Tell("txt_server_way_unknown");
            return;
        }

        player.Get<NationState>().Opened.Add(request.nationId);
        player.Send(new ProtoWorldNationUpdateResponse { nation = Describe(request.nationId) });
    }
}

/// <summary>The shores that a player has opened.</summary>
[Saved("nations")]
public sealed class NationState
{
    public SortedSet<int> Opened { get; set; } = [];
}
