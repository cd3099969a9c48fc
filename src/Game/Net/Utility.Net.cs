using System.Net;
using System.Net.Sockets;
using Zell.GameData;
using Zell.Network;

namespace Zell.Character;

partial class Utility
{
    public static class Net
    {
        const int ConnectFailed = 10049;

        static readonly TimeSpan LongestLookup = TimeSpan.FromSeconds(2);

        /// <summary>
        /// The address of a host. When none is found in time, a client that waits to reconnect tries anew and gets
        /// nothing; any other gets an error.
        /// </summary>
        public static IPAddress? Hostname2ip(string hostname)
        {
            if (Resolve(hostname) is { } address)
                return address;
            if (NetData.Instance.LoginInfo is not { CurState: NetLoginInfo.State.WaitReconnected })
                throw new InvalidOperationException("IP Address Error");

            NetworkManager.Instance.ReconnectServer(ConnectFailed);
            return null;
        }

        static IPAddress? Resolve(string hostname)
        {
            // An empty name would mean this machine.
            if (hostname.Length == 0)
                return null;
            if (IPAddress.TryParse(hostname, out var address))
                return address;

            try
            {
                return Dns.GetHostAddressesAsync(hostname).WaitAsync(LongestLookup).GetAwaiter().GetResult().FirstOrDefault();
            }
            catch (Exception error) when (error is SocketException or TimeoutException or ArgumentException)
            {
                return null;
            }
        }
    }
}
