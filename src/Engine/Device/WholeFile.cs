namespace Engine;

/// <summary>Writes files so that a reader finds either the old content or the new, wherever the writer was stopped.</summary>
public static class WholeFile
{
    /// <summary>The mode of a file that other users of the machine can't read.</summary>
    internal const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <param name="path">Of the file.</param>
    /// <param name="content">All that it holds from then on.</param>
    /// <param name="isPrivate">Other users of the machine can't read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        var draft = path + ".new";

        // The draft of a writer who was stopped may be open to others.
        if (isPrivate)
            File.Delete(draft);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = Private;
        using (var file = new FileStream(draft, options))
        {
            file.Write(content);
            file.Flush(true);
        }

        File.Move(draft, path, true);
    }

    /// <summary>Copies a file and waits until the copy would outlive a power cut.</summary>
    public static void Copy(string from, string to)
    {
        using var source = File.OpenRead(from);
        using var target = new FileStream(to, FileMode.Create, FileAccess.Write);
        source.CopyTo(target);
        target.Flush(true);
    }
}
