using System.Security.Cryptography;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Checks the client's version and lets one after the other in.</summary>
sealed class LoginQueue : Feature
{
    const int ProtocolVersion = 1000;
    const int TicketLength = 16;

    /// <summary>The place of whoever comes next.</summary>
    const int Head = 1;

    protected override void Listen()
    {
        var requests = Server.Lobby.Handlers;
        requests.On<ProtoVersionConfirmRequest>(CheckVersion);
        requests.On<ProtoLoginTicketRequest>(GiveTicket);
        requests.On<ProtoLoginTicketUpdateRequest>(UpdateTicket);
    }

    static void CheckVersion(LobbyClient client, ProtoVersionConfirmRequest request) =>
        client.Send(new ProtoVersionConfirmResponse { correct = request.curProtocolVer == ProtocolVersion ? 1 : 0 });

    void GiveTicket(LobbyClient client, ProtoLoginTicketRequest request)
    {
        client.Ticket = Convert.ToHexString(RandomNumberGenerator.GetBytes(TicketLength));
        var ahead = Server.Switches.QueueAhead;
        client.Send(new ProtoLoginTicketResponse
        {
            position = ahead + Head,
            headPosition = Head,
            endPosition = ahead + Head,
            ticket = client.Ticket,
            serverFull = Server.Switches.IsFull,
        });
        CallIfFirst(client);
    }

    /// <summary>A ticket of another connection has lost its place, which a position below 0 tells.</summary>
    void UpdateTicket(LobbyClient client, ProtoLoginTicketUpdateRequest request)
    {
        var ahead = Server.Switches.QueueAhead;
        client.Send(new ProtoLoginTicketUpdateResponse
        {
            position = request.ticket == client.Ticket ? ahead + Head : -1,
            headPosition = Head,
            endPosition = ahead + Head,
            serverFull = Server.Switches.IsFull,
        });
        if (request.ticket == client.Ticket)
            CallIfFirst(client);
    }

    void CallIfFirst(LobbyClient client)
    {
        if (client.Account is null && Server.Switches is { IsFull: false, QueueAhead: 0 })
            client.Send(new ProtoTurnToLoginResponse());
    }
}
