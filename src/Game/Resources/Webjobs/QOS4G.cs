/*
 * Runs one HTTP job at a time from OnFrame. SpeedUpIP only queues addresses; Take stores what a
 * finished job brought, and a later frame with addresses waiting starts the token request or, once
 * token and player are there, the final one. The queue and the set of addresses already sent are
 * kept per thread, so SpeedUpIP must be called on the thread that runs the component.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Zell.GameData;
using Zell.Utils;

/// <summary>
/// Asks a mobile carrier for a faster way to the game's servers: first for its address, then for a token, then for the way.
/// </summary>
public sealed class QOS4G : Component
{
    [ThreadStatic] static bool mbSvcAddrChecked;
    [ThreadStatic] static HashSet<string>? mSpeedUpIps;
    [ThreadStatic] static List<string>? mNewIps;

    HttpFileDownloader? mCurHttpJob;
    string mSvcAddr = "";
    string? mScurityToken;

    /// <summary>
    /// Made on first use, because an initializer on a thread-static field would run for one thread
    /// only.
    /// </summary>
    static HashSet<string> SpeedUpIps => mSpeedUpIps ??= [];

    static List<string> NewIps => mNewIps ??= [];

    /// <summary>Asks for a faster way to two servers; a missing one is passed over.</summary>
    public static void SpeedUpIP(string? first, string? second)
    {
        foreach (var address in (ReadOnlySpan<string?>)[first, second])
        {
            // Addresses already sent or still waiting are skipped, so repeated calls cause no
            // second request.
            if (!string.IsNullOrEmpty(address) && !SpeedUpIps.Contains(address) && !NewIps.Contains(address))
                NewIps.Add(address);
        }
    }

    public static string GetLocalIP()
    {
        try
        {
            return Dns.GetHostAddresses(Dns.GetHostName())
                .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork)?.ToString() ?? "";
        }
        catch (SocketException error)
        {
            MyLog.LogError($"获取本机IP出错:{error.Message}");
            return "";
        }
    }

    protected override void OnStarted()
    {
        if (!mbSvcAddrChecked)
            mCurHttpJob = new VkQOS4GGetAddr();
    }

    protected override void OnFrame()
    {
        if (mCurHttpJob is { } job)
        {
            job.OnUpdate();
            // An aborted job must be taken too, or it would stay current and block all later ones.
            if (job.IsCompleted || job.IsAborted)
                Take(job);
        }
        else if (mbSvcAddrChecked && NewIps.Count > 0)
        {
            // While there is no player the token is kept and the addresses wait.
            if (mScurityToken is null)
                mCurHttpJob = new VkQOS4GT1();
            else if (NetData.Instance.MainPlayerData is { } player)
                SpeedUp(player, mScurityToken);
        }
    }

    protected override void OnDestroyed() => mCurHttpJob?.OnDestroy();

    void Take(HttpFileDownloader job)
    {
        if (job is VkQOS4GGetAddr info)
        {
            mSvcAddr = info.sSvcAddr;
            // Set after a failed lookup as well, so it isn't repeated on this thread.
            mbSvcAddrChecked = true;
        }
        else if (job is VkQOS4GT1 token)
        {
            mScurityToken = token.ScurityToken;
            // Dropping the queue stops OnFrame from asking for a token again and again. These
            // addresses never reached SpeedUpIps, so a later SpeedUpIP call can queue them anew.
            if (mScurityToken is null)
                NewIps.Clear();
        }

        job.OnDestroy();
        mCurHttpJob = null;
    }

    /// <summary>A token serves for one request. What is signed is the plain text, what is sent is escaped.</summary>
    void SpeedUp(MainPlayerInfo player, string token)
    {
        var here = GetLocalIP();
        // Two servers join as "a,b": the comma is signed as it is but sent as %2C.
        var there = string.Join(',', NewIps);
        var signed = Encoding.UTF8.GetBytes($"user_ip={here}&destination_ip={there}&security_token={token}");
        (string Key, string Value)[] values =
        [
            ("serverId", LocalData.Instance.DefaultSvrId),
            ("playerId", player.PlayerId.ToString(CultureInfo.InvariantCulture)),
            ("user_ip", here),
            ("destination_ip", there),
            ("security_token", token),
            ("sign", Convert.ToHexStringLower(MD5.HashData(signed))),
        ];
        // Token and queue are used up before the answer is known, so a failed request isn't tried
        // again.
        mScurityToken = null;
        SpeedUpIps.UnionWith(NewIps);
        NewIps.Clear();
        mCurHttpJob = new VkQOS4GSpeedUp(
            $"{mSvcAddr}?{string.Join('&', values.Select(value => $"{value.Key}={Uri.EscapeDataString(value.Value)}"))}");
    }
}
