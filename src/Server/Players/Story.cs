/*
 * Stores the ids of map events that a client reports as triggered in the player's StoryState, and
 * sends the whole set back when the client asks for it.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Remembers which events of the maps players have set off.</summary>
sealed class Story : Feature
{
    const int Triggered = 1;

    protected override void Listen()
    {
        OnLogic<C2SMapEventListRequest>((player, _) =>
        {
            var answer = new S2CMapEventListResponse();
            answer.eventId.AddRange(player.Get<StoryState>().Events);
            player.Send(answer);
        });
        OnLogic<C2SMapEventManageRequest>((player, request) =>
        {
            // The id comes from the client, so it must have a row in the table; the set ignores
            // repeats.
            if (request.type == Triggered && Server.Tables.CSVSceneEvent.Exists(row => row.iID == request.id))
                player.Get<StoryState>().Events.Add(request.id);
        });
    }
}
