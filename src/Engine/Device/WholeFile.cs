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
}
