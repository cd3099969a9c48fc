using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>The game's files on this machine, by their list, and the way from an archive's path to its file.</summary>
public sealed class LocalPersistentFiles
{
    readonly UpdateFolder folder = new(World.Current.Get<DataFolders>().Writable);
    readonly Dictionary<string, LocalFileInfo> mLocalFiles = [];
    readonly Dictionary<string, string> mBundlepath2Filepath = [];
    BackgroundWork<byte[]>? reading;
    NetGameFileInfo[] awaited = [];

    public LocalPersistentFiles()
    {
        try
        {
            folder.Recover();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            MyLog.LogError(error);
        }

        if (folder.HasList)
            StartInitLocalFiles();
        else
            CurState = State.InitLocalFileDone;
    }

    public enum State
    {
        LoadLocalFileList = 0,
        LoadLocalFileListDone = 1,
        InitLocalFileDone = 2,
        Failed = 3,
    }

    public State CurState { get; private set; }

    /// <summary>0 until a list has been read.</summary>
    public int FileVersion { get; private set; }

    /// <summary>Every file of the list is there in its full length.</summary>
    public bool IsWhole { get; private set; }

    public UpdateFolder Folder => folder;

    public void OnUpdate()
    {
        if (CurState != State.LoadLocalFileList || reading is not { IsDone: true } done)
            return;

        reading = null;
        if (done.Result is not { } list)
        {
            MyLog.LogError($"load local filelist failed : {done.Error?.Message} filename : {ConstNames.sLocalFileListName}");
            MyLog.LogError("Read LocalFilelist failed.");
            CurState = State.Failed;
            return;
        }

        CurState = State.LoadLocalFileListDone;
        Take(list);
        CurState = State.InitLocalFileDone;
    }

    /// <summary>The file of an archive's path, or an empty text.</summary>
    public string GetBundleFilePath(string bundlePath) => mBundlepath2Filepath.GetValueOrDefault(bundlePath, "");

    /// <summary>A file is here as a list names it.</summary>
    public bool Has(NetGameFileInfo file) =>
        mLocalFiles.TryGetValue(file.Filename, out var local) && local.Info.Length == file.Length && local.MD5 == file.MD5;

    /// <summary>Finds the files of a newer list that are missing here or differ. The old ones stay until all new ones have come.</summary>
    public void OnUpgradeFiles(IReadOnlyList<NetGameFileInfo> NewestFiles, Queue<NetGameFileInfo> NeedDownloadFiles)
    {
        if (NewestFiles.Count == 0)
        {
            MyLog.LogError("update file list is empty");
            return;
        }

        NeedDownloadFiles.Clear();
        foreach (var file in NewestFiles.Where(file => !Has(file)))
            NeedDownloadFiles.Enqueue(file);

        awaited = [.. NeedDownloadFiles];
    }

    /// <summary>Puts the files of a list in their places, with the list, and reads it.</summary>
    /// <returns>False when that failed; the next start tries again.</returns>
    public bool UpdateLocalFileList(byte[] bytes)
    {
        try
        {
            folder.DropOtherDrafts(awaited);
            folder.Commit(bytes);
            Take(bytes);
            if (Array.Find(awaited, file => !File.Exists(folder.PathOf(file.Filename))) is { } missing)
                MyLog.LogError($"File wan't actually downloaded... {missing.Filename}");
            return IsWhole;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            MyLog.LogError(error);
            return false;
        }
    }

    /// <summary>
    /// Puts the packaged copy in place of a file that turned out damaged. Where that is another one, the file goes, so that the next look
    /// at the files fetches it anew.
    /// </summary>
    /// <returns>Whether the file is good now.</returns>
    public bool Mend(string filename)
    {
        if (!mLocalFiles.TryGetValue(filename, out var damaged))
            return false;

        var folders = World.Current.Get<DataFolders>();
        var packaged = Path.Combine(folders.Packaged, filename);
        try
        {
            File.Delete(damaged.Info.FullName);
            if (File.Exists(packaged) && UpdateFolder.DigestOf(packaged) == damaged.MD5)
            {
                folders.TakeOver(packaged, damaged.Info.FullName);
                return true;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            MyLog.LogError(error);
        }

        mLocalFiles.Remove(filename);
        mBundlepath2Filepath.Remove(formatBundlePath(filename));
        IsWhole = false;
        return false;
    }

    /// <summary>Forgets what was to be fetched; the ways to the files stay.</summary>
    public void OnInitDone() => awaited = [];

    static string formatBundlePath(string fileName) => fileName.Replace(ConstNames.sLocalFileDivNote, '/');

    void StartInitLocalFiles()
    {
        CurState = State.LoadLocalFileList;
        reading = World.Current.Get<Background>().Run(folder.ReadList);
    }

    /// <summary>
    /// Fills the tables from a list. One that can't be read is put aside, so that the packaged files are taken over again.
    /// </summary>
    void Take(byte[] bytes)
    {
        mLocalFiles.Clear();
        mBundlepath2Filepath.Clear();
        IsWhole = false;
        FileVersion = 0;
        try
        {
            var list = GameFileList.Read(bytes);
            FileVersion = list.Version;
            var files = list.Files ?? throw new InvalidDataException("There are no files.");
            if (!folder.IsHalfChanged)
            {
                foreach (var file in files)
                    AddFile(file);
            }

            IsWhole = mLocalFiles.Count == files.Count;
            WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnSetFileVersion, FileVersion));
        }
        catch (InvalidDataException error)
        {
            MyLog.LogError($"Parse Local Version File failed {error.Message}");
            folder.GiveUpList();
        }
    }

    void AddFile(NetGameFileInfo file)
    {
        var info = new FileInfo(folder.PathOf(file.Filename));
        if (!info.Exists || info.Length != file.Length)
            return;

        mLocalFiles.Add(file.Filename, new LocalFileInfo(info, file.MD5));
        var bundlePath = formatBundlePath(file.Filename);
        if (mBundlepath2Filepath.Remove(bundlePath))
            MyLog.LogError($"Initialize Local File bundlePath Duplicated : {bundlePath}");
        mBundlepath2Filepath.Add(bundlePath, info.FullName);
    }
}
