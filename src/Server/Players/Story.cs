using Game.ServerCore.pb;

namespace Server;

/// <summary>Remembers how far players have come in the guide, and which events they have set off.</summary>
sealed class Story : Feature
{
    const int Triggered = 1;
    const int LongestNote = 4096;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.guideInfo = player.Get<StoryState>().Guide;

    protected override void Listen()
    {
        OnLogic<ProtoCommitGuideInfoRequest>((player, request) =>
        {
            if (request.info?.etcJson is not { Length: > LongestNote })
                player.Get<StoryState>().Guide = request.info;
        });
        OnLogic<C2SMapEventListRequest>((player, _) =>
        {
            var answer = new S2CMapEventListResponse();
            answer.eventId.AddRange(player.Get<StoryState>().Events);
            player.Send(answer);
        });
        OnLogic<C2SMapEventManageRequest>((player, request) =>
        {
            if (request.type == Triggered && Server.Tables.CSVSceneEvent.Exists(row => row.iID == request.id))
                player.Get<StoryState>().Events.Add(request.id);
        });

        // Nobody has found companions yet.
        OnLogic<C2SGetAllHerosInfo>((player, _) => player.Send(new S2CGetAllHerosInfo()));
    }
}
