/*
 * Asks over HTTP for maintenance notices, or for login notices and the server list, and keeps the
 * answers for the login. The constructor chooses the questions and starts a coroutine for each;
 * Ask finds the server's address, sends the query and passes the answer to a parser. The
 * coroutines share mServerUrl, the list of open requests and the list of tasks. OnUpdate must be
 * called for the job to complete, and OnDestroy stops what still runs.
 */
using System.Globalization;
using Engine;
using SDK;
using Zell;
using Zell.GameData;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>Fetches the notices, the game servers and the account's roles on them.</summary>
public sealed partial class NetGameServerInfo : INetFileJob
{
    readonly Component owner;
    readonly ClientConfig config = World.Current.Get<ClientConfig>();
    /// <summary>
    /// Requests still under way or failed; those that were answered and read are taken out.
    /// Progress averages them and OnDestroy disposes them.
    /// </summary>
    readonly List<HttpRequest> mWebRequestLst = [];
    readonly List<TaskHandle> tasks = [];
    /// <summary>
    /// Empty until FindServer has succeeded; Ask aborts if it is still empty then.
    /// </summary>
    string mServerUrl = "";

    public NetGameServerInfo(Component owner)
    {
        this.owner = owner;
        var channel = SdkMgr.Instance.GetPlatformToken();
        // Three cases: with the SDK login and no refresh, only maintenance notices and the trial
        // versions are asked for; otherwise, while the servers are open, login notices and
        // servers; while they are closed, nothing is sent and the known values are taken over.
        if (GameDefine.LoginSDK && !NetFileMgr.IsRefreshingNoticeSvrInfo)
        {
            tasks.Add(owner.Run(SendGetIsTrialReq()));
            SendGetServerNoticeReq(channel);
        }
        else if (NetFileMgr.IsServerOpen)
        {
            SendGetLoginServerNoticeReq(channel);
            SendGetServerListReq(channel, Account, SdkMgr.Instance.GetPlatformId());
        }
        else
        {
            LobbyId = NetFileMgr.LobbyId;
            GameNotices = NetFileMgr.GameNotices ?? [];
            ServerList = NetFileMgr.ServerList ?? [];
            RoleInfos = NetFileMgr.RoleInfoLst ?? [];
            IsServerOpen = NetFileMgr.IsServerOpen;
        }
    }

    public bool IsCompleted { get; private set; }

    public bool IsAborted { get; private set; }

    /// <summary>False while there are notices of maintenance.</summary>
    public bool IsServerOpen { get; private set; } = true;

    public int LobbyId { get; private set; }

    public List<GameNoticeInfo> GameNotices { get; } = [];

    public List<GameServerInfo> ServerList { get; } = [];

    public List<GameRoleInfo> RoleInfos { get; } = [];

    /// <summary>
    /// Average would throw on an empty list, hence the 0. The value can fall: requests at 1 and 0.5
    /// give 0.75, and 0.5 once the first is removed.
    /// </summary>
    public float Progress => mWebRequestLst.Count == 0 ? 0 : mWebRequestLst.Average(request => request.Progress);

    /// <summary>
    /// The push id comes first; the account saved in the settings is used only when that id is null
    /// or empty.
    /// </summary>
    static string Account => SdkMgr.Instance.PushRegisterId is { Length: > 0 } id ? id : Settings.Current.GetText(NetLoginInfo.AccountKey);

    /// <summary>
    /// The |= keeps a completion that InnerParseServerNotice has set while other tasks still run.
    /// With no tasks TrueForAll is true, so the case without requests completes at the first call.
    /// </summary>
    public void OnUpdate() => IsCompleted |= !IsAborted && tasks.TrueForAll(task => task.IsDone);

    public void OnDestroy()
    {
        // Tasks are stopped before the requests they may be waiting for are disposed.
        foreach (var task in tasks)
            task.Stop();
        foreach (var request in mWebRequestLst)
            request.Dispose();
        mWebRequestLst.Clear();
    }

    void SendGetServerNoticeReq(string channel) =>
        tasks.Add(owner.Run(ProcessServerNoticeDownload($"notice?channel={Uri.EscapeDataString(channel)}")));

    void SendGetLoginServerNoticeReq(string channel) =>
        tasks.Add(owner.Run(ProcessLoginNoticeDownload($"loginnotice?channel={Uri.EscapeDataString(channel)}")));

    void SendGetServerListReq(string channel, string id, int platformId)
    {
        var query = string.Create(CultureInfo.InvariantCulture,
            $"serverlist?channel={Uri.EscapeDataString(channel)}&account={Uri.EscapeDataString(id)}&platformId={platformId}");
        tasks.Add(owner.Run(ProcessServerInfoLstDownload(query)));
    }

    IEnumerator<IWaitable?> ProcessServerNoticeDownload(string query) => Ask(query, InnerParseServerNotice, TellFailure);

    IEnumerator<IWaitable?> ProcessLoginNoticeDownload(string query) => Ask(query, InnerParseLoginNotice, TellFailure);

    IEnumerator<IWaitable?> ProcessServerInfoLstDownload(string query) => Ask(query, InnerParseServerLst, OnServerListFailed);

    /// <summary>Asks the server for one thing and takes the answer.</summary>
    /// <param name="failed">Called when no answer came, or none that can be read.</param>
    IEnumerator<IWaitable?> Ask(string query, Action<string> take, Action failed)
    {
        var server = config.TestServer;
        if (!GameDefine.TestReqServerMode)
        {
            var finding = owner.Run(FindServer());
            // Listed as a task of its own, so that OnDestroy stops it too.
            tasks.Add(finding);
            yield return finding;
            server = mServerUrl;
        }

        // Reached when FindServer got no address. It aborts without calling failed, so no message
        // box is posted from here.
        if (string.IsNullOrWhiteSpace(server))
        {
            MyLog.LogError("download ServerURL file failed");
            IsAborted = true;
            yield break;
        }

        var request = Get($"{server}/{query}");
        yield return request;
        if (request.IsNetworkError)
        {
            failed();
            // The query is left out of the log; for the server list it holds the account.
            Abort($"download serverinfo file failed : {request.Error} filename : {HttpAddress.WithoutQuery(request.Address)}");
            yield break;
        }

        // Whatever the parser throws becomes a failure of the job. The waiting is done before,
        // since C# allows no yield return in a try block that has a catch.
        try
        {
            take(request.Text);
        }
        catch (Exception error)
        {
            failed();
            Abort(error.Message);
        }

        mWebRequestLst.Remove(request);
    }

    /// <summary>Learns which server to ask.</summary>
    IEnumerator<IWaitable?> FindServer()
    {
        // A later question reuses the address that an earlier one found.
        if (!string.IsNullOrWhiteSpace(mServerUrl))
            yield break;

        var request = Get($"http://{config.StorageHost}/cdn/ServerURL/URL.txt", 5);
        yield return request;
        mWebRequestLst.Remove(request);
        if (request.IsNetworkError)
            MyLog.LogError($"download ServerURL file failed : {request.Error} url : {request.Address}");
        else if (ReadValue(request.Text, "url") is { } url)
            mServerUrl = url;
        else
            MyLog.LogError($"ServerURL json串不包含 url ： {request.Text}");
    }

    /// <summary>Learns whether this version of the files is being tried out.</summary>
    IEnumerator<IWaitable?> SendGetIsTrialReq()
    {
        // Failures here are only logged and don't abort, so the job can complete without this
        // answer.
        var request = Get($"http://{config.MakerHost}/cdn/ServerURL/IsTrial.txt");
        yield return request;
        mWebRequestLst.Remove(request);
        if (request.IsNetworkError)
        {
            MyLog.LogError($"Failed to ServerURL/IsTrial.txt. Error: {request.Error}");
            yield break;
        }

        if (ReadValue(request.Text, "Android") is not { } versions)
        {
            MyLog.LogError($"IsTrial json串不包含 Android ： {request.Text}");
            yield break;
        }

        foreach (var piece in versions.Split(','))
        {
            if (!int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var version))
                continue;

            // Each number overwrites the flag, so the loop must stop at a match. With CurrVersion
            // 13 and "12,13,14" it becomes false, then true; going on to 14 would clear it again.
            // Pieces that are no numbers leave it unchanged.
            GameDefine.IsTestGame = version == NetFileMgr.CurrVersion;
            if (GameDefine.IsTestGame)
                break;
        }
    }

    /// <summary>
    /// Requests are made through here so that Progress and OnDestroy know of them.
    /// </summary>
    HttpRequest Get(string address, float timeOut = 0)
    {
        var request = new HttpRequest(address, timeOut: timeOut);
        mWebRequestLst.Add(request);
        return request;
    }

    void Abort(string reason)
    {
        MyLog.LogError(reason);
        IsAborted = true;
    }
}
