using Engine;
using NetFileUtils;
using SDK;
using Zell.GameData;
using Zell.Utils;

/// <summary>
/// Brings the game's files up to date before the login, one job after the other, and then learns which servers and notices there are.
/// </summary>
public static partial class NetFileMgr
{
    const int BufferSize = 0x100000;

    [ThreadStatic] static string? channelId;
    [ThreadStatic] static bool isServerClosed;
    [ThreadStatic] static string? msFailedNotice;
    [ThreadStatic] static byte[]? fileBuffer;
    [ThreadStatic] static LocalPersistentFiles? mLocalFiles;
    [ThreadStatic] static NetGameVersion? mCurGameVersion;
    [ThreadStatic] static INetFileJob? mCurFileJob;

    public static string ChannelId
    {
        get => channelId ?? "TEST";
        set => channelId = value;
    }

    [field: ThreadStatic] public static NetFileMgrState CurState { get; private set; }

    /// <summary>The servers and notices are being asked for again.</summary>
    [field: ThreadStatic] public static bool IsRefreshingNoticeSvrInfo { get; set; }

    /// <summary>The one buffer of all downloads.</summary>
    public static byte[] FileBuffer => fileBuffer ?? CreateFileBuffer();

    [field: ThreadStatic] public static int LobbyId { get; set; }

    [field: ThreadStatic] public static List<GameNoticeInfo>? GameNotices { get; set; }

    [field: ThreadStatic] public static List<GameServerInfo>? ServerList { get; set; }

    [field: ThreadStatic] public static List<GameRoleInfo>? RoleInfoLst { get; set; }

    /// <summary>False while there are notices of maintenance.</summary>
    public static bool IsServerOpen
    {
        get => !isServerClosed;
        set => isServerClosed = !value;
    }

    public static float Progress => mCurFileJob?.Progress ?? 1;

    /// <summary>What the player reads meanwhile; "{0}" stands for the progress in percent.</summary>
    public static string ProgressStr => CurState switch
    {
        NetFileMgrState.ExtractFromStreamAsset => Text("decompressing"),
        NetFileMgrState.InitLocalFiles => Text("initializing"),
        NetFileMgrState.GetHttpVerFile => Text("gettingVersion"),
        NetFileMgrState.GetFileList => Text("gettingFilelist"),
        NetFileMgrState.DownloadFiles => Text("downloadFiles"),
        NetFileMgrState.CheckTapUpdate => Text("checkTapUpdate"),
        NetFileMgrState.GetServerInfo => Text("getServerInfo"),
        NetFileMgrState.Successed => Text("initSucc"),
        NetFileMgrState.Failed => msFailedNotice ?? "",
        _ => "",
    };

    /// <summary>The version of the files in use; 0 before they are known.</summary>
    public static int CurrVersion => mLocalFiles?.FileVersion ?? 0;

    /// <summary>The file of an archive's path such as "ui/common", or an empty text.</summary>
    public static string GetBundleFilePath(string bundlePath) => mLocalFiles?.GetBundleFilePath(bundlePath) ?? "";

    public static void SetCurState(NetFileMgrState state) => CurState = state;

    public static byte[] CreateFileBuffer() => fileBuffer = new byte[BufferSize];

    /// <summary>The downloaded tables, or null.</summary>
    public static byte[]? TryLoadCsvData()
    {
        var folder = World.Current.Get<DataFolders>().Writable;
        var path = Path.Combine(folder, ConstNames.sLocalCSVDataPath);
        return folder != "" && File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Begins, unless it has begun already.</summary>
    /// <param name="owner">The component on which the downloads run.</param>
    public static void InitFileSystem(Component owner)
    {
        if (CurState != NetFileMgrState.None)
            return;

        msFailedNotice = Text("initFailed");
        IsRefreshingNoticeSvrInfo = false;
        World.Current.Get<AssetLibrary>().Mend = static file => mLocalFiles?.Mend(Path.GetFileName(file)) == true;
        Start(new StreamAssetUnziper(), NetFileMgrState.GetStreamAssetVer);
    }

    /// <summary>Asks for the servers and notices again.</summary>
    public static void RefreshServerInfo(Component owner)
    {
        if (CurState != NetFileMgrState.Successed)
        {
            MyLog.LogError($"RefreshServerInfo failed cause : {CurState}");
            return;
        }

        IsRefreshingNoticeSvrInfo = true;
        StartGetServerInfo(owner);
    }

    /// <summary>Tries again after a failure: from the version file on, or from the start while the files here are not known.</summary>
    public static void RetryGetVersion(Component owner)
    {
        if (SdkMgr.Instance.TapUpdateState == ETapUpdateState.GetVersionFailed)
            SdkMgr.Instance.InitTapSdk();
        IsRefreshingNoticeSvrInfo = false;
        if (mLocalFiles is { CurState: LocalPersistentFiles.State.InitLocalFileDone })
        {
            StartGetVersion(false);
        }
        else if (CurState == NetFileMgrState.Failed)
        {
            mLocalFiles = null;
            Start(new StreamAssetUnziper(), NetFileMgrState.GetStreamAssetVer);
        }
    }

    /// <summary>Gives up what is not needed once the player has logged in.</summary>
    public static void OnFinished()
    {
        fileBuffer = null;
        mLocalFiles?.OnInitDone();
        mCurFileJob?.OnDestroy();
        mCurFileJob = null;
    }

    static string Text(string key) => LocalData.Instance.GetInternalStr(key);

    static void Start(INetFileJob job, NetFileMgrState state)
    {
        mCurFileJob?.OnDestroy();
        mCurFileJob = job;
        CurState = state;
    }

    static void Fail(string textKey, string reason)
    {
        mCurFileJob?.OnDestroy();
        mCurFileJob = null;
        msFailedNotice = Text(textKey);
        CurState = NetFileMgrState.Failed;
        MyLog.LogError(reason);
    }
}
