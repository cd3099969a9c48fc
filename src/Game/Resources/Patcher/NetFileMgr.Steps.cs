/*
 * Brings the game's files up to date as a chain of jobs, of which mCurFileJob holds the current
 * one. The chain leads from the packaged files through the local list, the newest version, its
 * file list, the downloads and the server info to the store check. OnUpdate gives the job its
 * turn, then OnJobComplete chooses the next step by the type of the finished job, while
 * OnJobAborted fails, except that a first version request is repeated with the backup. A refresh
 * of notices and servers ends after the server info.
 */
using Engine;
using NetFileUtils;
using SDK;
using Wyx.Services;
using Zell;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

public static partial class NetFileMgr
{
    /// <summary>Moves on by one frame.</summary>
    public static void OnUpdate(Component owner)
    {
        // The package job may still be in hand in this state, so reading the local list and
        // updating the job go on side by side.
        if (CurState == NetFileMgrState.InitLocalFiles && !ReadLocalFiles())
            return;
        if (mCurFileJob is not { } job)
            return;

        job.OnUpdate();
        if (job.IsAborted)
            OnJobAborted(job);
        else if (job.IsCompleted)
            OnJobComplete(job, owner);
        else if (job is StreamAssetUnziper { SubState: StreamAssetUnziper.State.FileListLoaded } package)
            ComparePackage(package);
    }

    /// <summary>Waits for the list of local files; once they are known and no package is newer, the newest version is asked for.</summary>
    /// <returns>False when the files can't be known.</returns>
    static bool ReadLocalFiles()
    {
        // ComparePackage makes mLocalFiles before it sets the state that leads here.
        mLocalFiles!.OnUpdate();
        if (mLocalFiles.CurState == LocalPersistentFiles.State.Failed)
        {
            Fail("initFailed", "InitLocalFiles failed caused NetFileMgr failed");
            return false;
        }

        // A package job still in hand holds the version request back, since its files may yet be
        // copied.
        if (mLocalFiles.CurState == LocalPersistentFiles.State.InitLocalFileDone && mCurFileJob is null)
        {
            ReloadTables();
            StartGetVersion(false);
        }

        return true;
    }

    /// <summary>
    /// Takes the packaged files over when they are newer, or when they can mend what is missing. A player on the game's own server
    /// needs the same files as that one, whatever another server has sent before.
    /// </summary>
    static void ComparePackage(StreamAssetUnziper package)
    {
        if (mLocalFiles is null)
        {
            mLocalFiles = new LocalPersistentFiles();
            CurState = NetFileMgrState.InitLocalFiles;
        }

        // Reading takes some frames. The package stays in FileListLoaded meanwhile, so OnUpdate
        // calls this method again until the list is known.
        if (mLocalFiles.CurState != LocalPersistentFiles.State.InitLocalFileDone)
            return;

        if (IsUpToDate(package))
        {
            package.Disposal();
            return;
        }

        MyLog.Log("尝试从stream asset解压文件");
        var needed = new Queue<NetGameFileInfo>();
        // This also makes mLocalFiles remember the needed files, which UpdateLocalFileList relies
        // on when the copies are done.
        mLocalFiles.OnUpgradeFiles(package.Files, needed);
        package.StartCopyFiles(needed, mLocalFiles.Folder);
        CurState = NetFileMgrState.ExtractFromStreamAsset;
    }

    /// <summary>
    /// With local version 7 and packaged 5 nothing is copied, even if files are missing, as the
    /// version check fetches those. With 5 and 5 a missing file leads to copying. A client that
    /// keeps to its package copies in the first case too, going back to 5.
    /// </summary>
    static bool IsUpToDate(StreamAssetUnziper package)
    {
        var local = mLocalFiles!.FileVersion;
        var packaged = package.FileVersion;
        var isSame = local == packaged && mLocalFiles.IsWhole;
        return World.Current.Get<ClientConfig>().KeepsToPackage
            ? isSame && package.Files.All(mLocalFiles.Has)
            : local > packaged || isSame;
    }

    static void OnJobAborted(INetFileJob job)
    {
        if (job is NetGameVersion { IsReqBackup: false })
        {
            MyLog.Log("try download game version from backup");
            StartGetVersion(true);
        }
        else
        {
            // The order counts: a downloader that is both unwritable and unusable is reported as
            // unwritable.
            var text = job switch
            {
                StreamAssetUnziper or NetGameFileDownloader { IsUnwritable: true } => "initFailed",
                NetGameFileDownloader { IsUnusable: true } => "getResUnusable",
                _ => "initVersionFailed",
            };
            Fail(text, $"NetFileMgr failed cause : {job.GetType()}");
        }
    }

    static void OnJobComplete(INetFileJob job, Component owner)
    {
        job.OnDestroy();
        // Cleared before the switch, because the cases put the next job here. A package that
        // needed no copying matches no case, and the empty place lets ReadLocalFiles ask for the
        // version.
        mCurFileJob = null;
        switch (job)
        {
            case StreamAssetUnziper { SubState: StreamAssetUnziper.State.CopyFiles } package:
                MyLog.Log("extract from stream asset successed, start re-init local files");
                if (TakeOver(package.TakeList()))
                    CurState = NetFileMgrState.InitLocalFiles;
                else
                    Fail("initFailed", "save local filelist from stream asset failed");
                break;

            // Version 6 against a whole local 6 falls through to the next case; against a local 5,
            // or a 6 with a file missing, the list is fetched.
            case NetGameVersion version when version.FileVersion > mLocalFiles!.FileVersion || !mLocalFiles.IsWhole:
                Start(new NetGameFileList(version.FileVersion), NetFileMgrState.GetFileList);
                break;

            case NetGameVersion:
                StartGetServerInfo(owner);
                break;

            case NetGameFileList list:
                StartDownload(list, owner);
                break;

            case NetGameFileDownloader download:
                // False also when a listed file is still absent or of the wrong length after the
                // move.
                if (!TakeOver(download.List))
                {
                    Fail("getResFailed", "DownloadFiles failed caused NetFileMgr failed, file download wrongly");
                    break;
                }

                ReloadTables();
                StartGetServerInfo(owner);
                break;

            case NetGameServerInfo info:
                TakeServerInfo(info);
                break;

            case CheckTapUpdateJob:
                Finish();
                break;
        }
    }

    static void StartGetVersion(bool backup)
    {
        var version = new NetGameVersion(backup);
        // Kept after the job is done, since StartGetServerInfo looks the channel up in it.
        mCurGameVersion = version;
        Start(version, NetFileMgrState.GetHttpVerFile);
    }

    static void StartDownload(NetGameFileList list, Component owner)
    {
        if (list.Files.Count == 0)
        {
            Fail("getFilelistFailed", $"GetFileList failed caused NetFileMgr failed, file count : {list.Files.Count}");
            return;
        }

        var needed = new Queue<NetGameFileInfo>();
        mLocalFiles!.OnUpgradeFiles(list.Files, needed);
        // The version can be newer though each file matches. The list is still taken over, so that
        // the local version number catches up.
        if (needed.Count == 0)
        {
            MyLog.LogError("GetFileList no file need to download");
            if (TakeOver(list.FileListDataRaw))
                StartGetServerInfo(owner);
            else
                Fail("initFailed", "save local filelist failed");
            return;
        }

        Start(new NetGameFileDownloader(list, needed, mLocalFiles.Folder, owner), NetFileMgrState.DownloadFiles);
    }

    static void StartGetServerInfo(Component owner)
    {
        if (mCurGameVersion?.GetServerInfo(ChannelId) is null)
        {
            Fail("initServerInfoFailed", $"GetServerInfo failed caused NetFileMgr failed, not channel in version list : {ChannelId}");
            return;
        }

        // A refresh leaves the state as it was, so a game that is already running doesn't seem to
        // start anew.
        Start(new NetGameServerInfo(owner), IsRefreshingNoticeSvrInfo ? CurState : NetFileMgrState.GetServerInfo);
    }

    /// <summary>Lets new files take the places of the old ones.</summary>
    static bool TakeOver(byte[] list)
    {
        // Archives are closed first, because an open one could keep its file from being replaced.
        ResourceManager.Instance.Renew();
        return mLocalFiles!.UpdateLocalFileList(list);
    }

    static void ReloadTables()
    {
        if (GetBundleFilePath(PackagedFiles.Pictures) is { Length: > 0 } pictures)
            PackagedFiles.RenewPictures(pictures);
        LocalData.Instance.DestroyInstance();
        LocalData.Instance.Initialize();
        // Mend returns false when the package has no matching copy, and then IsWhole is false too.
        // Before the version check this makes even an equal version fetch the file list, and with
        // it the lost file.
        if (LocalData.Instance.HasRefusedDownload)
            mLocalFiles?.Mend(ConstNames.sLocalCSVDataPath);
    }

    static void TakeServerInfo(NetGameServerInfo info)
    {
        LobbyId = info.LobbyId;
        GameNotices = info.GameNotices;
        ServerList = info.ServerList;
        RoleInfoLst = info.RoleInfos;
        IsServerOpen = info.IsServerOpen;
        if (!IsRefreshingNoticeSvrInfo)
        {
            Start(new CheckTapUpdateJob(), NetFileMgrState.CheckTapUpdate);
            return;
        }

        // The flag falls and the new lists are set before the message goes out, so its receivers
        // find both in order.
        IsRefreshingNoticeSvrInfo = false;
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.RefreshSvrNoticeDone));
    }

    static void Finish()
    {
        // CheckTapUpdateJob never aborts; it completes on a failed check as well, so the failure
        // has to be told apart here.
        if (SdkMgr.Instance.CheckTapChannel() && SdkMgr.Instance.TapUpdateState == ETapUpdateState.GetVersionFailed)
        {
            Fail("checkTapUpdateFailed", "CheckTapUpdate failed caused NetFileMgr failed");
            return;
        }

        MyLog.Log("NetFileMgr init successed");
        CurState = NetFileMgrState.Successed;
        MyLog.Log("NetFileMgr  CheckTapUpdate");
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.NetGameFileVerified));
    }
}
