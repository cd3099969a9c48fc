using Engine;
using Game.ServerCore.pb;
using Zell.GameData;

namespace Zell.Network;

partial class NetworkManager
{
    /// <summary>What the login itself says to the lobby. It is never kept for later.</summary>
    static readonly PBCMD[] LoginRequests =
    [
        PBCMD.CMDProtoVersionConfirmRequest, PBCMD.CMDProtoLoginTicketRequest, PBCMD.CMDProtoLoginTicketUpdateRequest,
        PBCMD.CMDProtoLoginRequest, PBCMD.CMDProtoSDKLoginRequest, PBCMD.CMDProtoCreatePlayerRequest, PBCMD.CMDProtoEnterGameRequest,
        PBCMD.CMDProtoLobbyPingRequest,
    ];

    /// <summary>Requests to the lobby that found no link, the newest of each kind.</summary>
    readonly List<(int Code, MemoryStream Body)> unsent = [];

    /// <summary>A lost connection is being taken up again, and the player isn't back in the game yet.</summary>
    public bool IsReturning { get; set; }

    /// <summary>The player is in the game. What he asked the lobby for on the way back is sent now.</summary>
    public void OnEntered(bool isReconnect)
    {
        IsReturning = false;
        var requests = unsent.ToArray();
        unsent.Clear();
        if (!isReconnect || mLoginClient is not { } link)
            return;

        foreach (var (code, body) in requests)
            link.Send(code, body);
    }

    /// <summary>
    /// The link to the lobby. A player on a map can do without it until he asks something: that brings a new link, and the answer follows.
    /// </summary>
    sealed class LobbySocket(NetworkManager owner) : InnerSocket
    {
        double lastQuestion = double.MinValue;

        /// <summary>Somebody has asked a moment ago, and still waits for the answer.</summary>
        public bool OwesAnswer => Time.Real < lastQuestion + AnswerTime;

        public override void Send(int protocol_code, MemoryStream dataStream)
        {
            var request = (PBCMD)protocol_code;
            if (LoginRequests.Contains(request))
            {
                base.Send(protocol_code, dataStream);
                return;
            }

            // What the game tells by itself, perhaps in a fight, is no reason for a new link.
            var isNews = request == PBCMD.CMDProtoTeamMemberEquipChangeUpdateRequest;
            var isLost = HasEnded && owner.mMapClient?.GetSocketState() == ClientState.ClientState_ConnectSuccess;
            if (!isLost && !owner.IsReturning)
            {
                // A player who asks for a shared map hears from another server.
                if (!isNews && request != PBCMD.CMDC2SApplyEnterMap)
                    lastQuestion = Time.Real;
                base.Send(protocol_code, dataStream);
                return;
            }

            // For whoever has pressed a button, the request is under way.
            PacketTap.Current.Sent?.Invoke(protocol_code);
            var body = new MemoryStream();
            dataStream.WriteTo(body);
            owner.unsent.RemoveAll(earlier => earlier.Code == protocol_code);
            owner.unsent.Add((protocol_code, body));
            if (isLost && !isNews)
                Break();
        }

        protected override void OnReceived(int id)
        {
            if (id != (int)PBCMD.CMDProtoLobbyPingResponse)
                lastQuestion = double.MinValue;
        }
    }
}
