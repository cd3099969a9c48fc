using Engine;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>Writes what a request brings into a file.</summary>
public sealed class FileDownloadHandler : IHttpReceiver
{
    FileStream? mTargetFile;

    public FileDownloadHandler(string targetPath, byte[] buffer)
    {
        Buffer = buffer;
        try
        {
            mTargetFile = new FileStream(targetPath, FileMode.Create, FileAccess.Write);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            MyLog.LogError($"LocalFileCopyHandler :: Create Persist File failed {error.Message}");
        }
    }

    public byte[] Buffer { get; }

    public void ReceiveContentLength(long length)
    {
    }

    public bool ReceiveData(byte[] data, int length)
    {
        if (mTargetFile is null)
            return false;

        mTargetFile.Write(data, 0, length);
        return true;
    }

    public void CompleteContent() => mTargetFile?.Flush(true);

    public void Dispose()
    {
        mTargetFile?.Dispose();
        mTargetFile = null;
    }
}
