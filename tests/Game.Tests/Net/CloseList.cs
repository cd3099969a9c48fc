using Zell.Network;

namespace Game.Tests.Net;

/// <summary>Notes with which codes a link was closed.</summary>
sealed class CloseList(List<int> codes) : IClientSocketCallback
{
    public const int NoAttempt = -1;

    public void OnConnectSuccess()
    {
    }

    public void OnConnectError() => codes.Add(NoAttempt);

    public void OnClose(int errorCode) => codes.Add(errorCode);
}
