/*
 * Reads the packaged file list on a worker as soon as the job is built, then copies chosen
 * packaged files to drafts in an UpdateFolder on a second worker. OnUpdate polls both pieces of
 * work and has to be called for either to take effect. Once SubState is FileListLoaded, the owner
 * calls StartCopyFiles or Disposal, and the job ends with IsCompleted or IsAborted set. The files
 * arrive only as drafts, so the raw list from TakeList is still needed to commit them.
 */
using Engine;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>Takes over the files that came with the program when they are newer than those that the game uses.</summary>
public sealed class StreamAssetUnziper : INetFileJob
{
    readonly DataFolders folders = World.Current.Get<DataFolders>();
    readonly BackgroundWork<byte[]> reading;
    BackgroundWork<bool>? copying;
    byte[]? mStreamFileListRaw;
    int mnNeedCopyCount;
    /// <summary>
    /// Raised by the copying worker while Progress reads it, hence Interlocked there and Volatile
    /// here.
    /// </summary>
    int mnCopiedCount;

    public StreamAssetUnziper() =>
        reading = World.Current.Get<Background>()
            .Run(() => File.ReadAllBytes(Path.Combine(folders.Packaged, ConstNames.sLocalFileListName)));

    public enum State
    {
        LoadFileList = 0,
        FileListLoaded = 1,
        CopyFiles = 2,
    }

    public State SubState { get; private set; }

    public bool IsCompleted { get; private set; }

    public bool IsAborted { get; private set; }

    /// <summary>0 until the packaged list has been read.</summary>
    public int FileVersion { get; private set; }

    public IReadOnlyList<NetGameFileInfo> Files { get; private set; } = [];

    /// <summary>
    /// Counts files, not bytes: 3 of 12 files copied give 0.25. Math.Max keeps an empty collection
    /// from dividing by zero.
    /// </summary>
    public float Progress => SubState == State.CopyFiles ? Volatile.Read(ref mnCopiedCount) / (float)Math.Max(mnNeedCopyCount, 1) : 0;

    public void OnUpdate()
    {
        // SubState stays at LoadFileList after a failed read, so without the IsAborted check the
        // failure would be handled and logged on every update.
        if (SubState == State.LoadFileList && reading.IsDone && !IsAborted)
            ReadList();
        else if (copying is { IsDone: true })
            EndCopy(copying.Error);
    }

    /// <summary>Copies the files that differ beside those in use, on a worker.</summary>
    public void StartCopyFiles(IReadOnlyCollection<NetGameFileInfo> files, UpdateFolder target)
    {
        SubState = State.CopyFiles;
        mnNeedCopyCount = files.Count;
        copying = World.Current.Get<Background>().Run(() => Copy(files, target));
    }

    /// <summary>Ends the job when nothing is to be copied.</summary>
    public void Disposal() => IsCompleted = true;

    public void OnDestroy()
    {
    }

    /// <summary>The packaged list, to be put beside the copied files.</summary>
    public byte[] TakeList() => mStreamFileListRaw ?? [];

    void ReadList()
    {
        if (reading.Result is not { } list)
        {
            MyLog.LogError($"open stream asset filelist failed : {reading.Error?.Message}");
            IsAborted = true;
            return;
        }

        try
        {
            var read = GameFileList.Read(list);
            mStreamFileListRaw = list;
            FileVersion = read.Version;
            // A list without files lands in the catch below like a malformed one; FileVersion is
            // already set by then.
            Files = read.Files ?? throw new InvalidDataException("There are no files.");
            SubState = State.FileListLoaded;
        }
        catch (InvalidDataException error)
        {
            MyLog.LogError($"parse stream asset filelist failed {error.Message}");
            IsAborted = true;
        }
    }

    bool Copy(IReadOnlyCollection<NetGameFileInfo> files, UpdateFolder target)
    {
        foreach (var file in files)
        {
            folders.TakeOver(Path.Combine(folders.Packaged, file.Filename), target.DraftOf(file.Filename));
            Interlocked.Increment(ref mnCopiedCount);
        }

        return true;
    }

    void EndCopy(Exception? error)
    {
        // Cleared so that the next OnUpdate doesn't end the same copy again.
        copying = null;
        IsCompleted = error is null;
        IsAborted = !IsCompleted;
        if (IsAborted)
            MyLog.LogError($"extract file failed : {error?.Message}");
    }
}
