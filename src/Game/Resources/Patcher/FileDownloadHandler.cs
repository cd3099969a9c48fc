using Engine;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>Writes what a request brings into a file, and no more than the file's list has promised.</summary>
public sealed class FileDownloadHandler : IHttpReceiver
{
    FileStream? mTargetFile;
    long room;

    public FileDownloadHandler(string targetPath, byte[] buffer, long mostBytes)
    {
        Buffer = buffer;
        room = mostBytes;
        Write(() => mTargetFile = new FileStream(targetPath, FileMode.Create, FileAccess.Write, FileShare.None, 0), "Create Persist File");
    }

    public byte[] Buffer { get; }

    /// <summary>The disk is at fault, not the line.</summary>
    public bool IsUnwritable { get; private set; }

    /// <summary>More was announced or sent than the file holds.</summary>
    public bool IsTooLong => room < 0;

    public void ReceiveContentLength(long length)
    {
        if (length > room)
            room = -1;
    }

    public bool ReceiveData(byte[] data, int length) =>
        (room -= length) >= 0 && mTargetFile is { } file && Write(() => file.Write(data, 0, length), "Write");

    public void CompleteContent() => Write(() => mTargetFile?.Flush(true), "Flush");

    /// <summary>The stream has no buffer, so closing it writes nothing that could fail.</summary>
    public void Dispose()
    {
        mTargetFile?.Dispose();
        mTargetFile = null;
    }

    bool Write(Action write, string step)
    {
        try
        {
            write();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            MyLog.LogError($"LocalFileCopyHandler :: {step} failed {error.Message}");
            IsUnwritable = true;
        }

        return !IsUnwritable;
    }
}
