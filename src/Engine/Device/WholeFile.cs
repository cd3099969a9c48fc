namespace Engine;

/// <summary>Writes files so that a reader finds either the old content or the new, wherever the writer was stopped.</summary>
public static class WholeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var draft = path + ".new";
        using (var file = new FileStream(draft, FileMode.Create, FileAccess.Write))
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
