namespace Server;

/// <summary>
/// Writes the files of a saved game together or not at all: drafts first, then a mark, then the drafts take their places. Wherever the
/// power is cut, the next start finds everybody at the same moment.
/// </summary>
public sealed class SaveFolder
{
    const string Draft = ".new";
    const string Previous = ".old";
    const string Damaged = ".broken";

    readonly string folder;
    readonly string mark;

    public SaveFolder(string folder)
    {
        this.folder = folder;
        mark = Path.Combine(folder, "commit");
        Directory.CreateDirectory(folder);
        Settle();
    }

    public string Place => folder;

    /// <summary>Runs after each step on the disk; tests cut the power in it.</summary>
    public Action? Stepped { get; set; }

    /// <summary>Of all files, also the previous and the damaged ones.</summary>
    public IEnumerable<string> Names => Directory.GetFiles(folder).Select(path => Path.GetFileName(path));

    public void Commit(IReadOnlyDictionary<string, byte[]> files)
    {
        Settle();
        foreach (var (name, bytes) in files)
            Write(Path.Combine(folder, name + Draft), bytes);
        Write(mark, []);
        Settle();
    }

    /// <summary>
    /// The newest version of a file that can be read, or null. What can't be read is set aside under a name of its own, unless it is only
    /// too new.
    /// </summary>
    /// <param name="name">Of the file.</param>
    /// <param name="read">Throws when the bytes make no sense.</param>
    /// <param name="damaged">Told the path of each version that was set aside, and why.</param>
    public T? Read<T>(string name, Func<byte[], T> read, Action<string, Exception> damaged) where T : class
    {
        var path = Path.Combine(folder, name);
        foreach (var version in new[] { path, path + Previous }.Where(File.Exists))
        {
            try
            {
                var content = read(File.ReadAllBytes(version));
                if (version != path)
                    File.Copy(version, path);
                return content;
            }
            catch (Exception error) when (error is not (IOException or UnauthorizedAccessException or NewerSaveException))
            {
                damaged(SetAside(version, path + Damaged), error);
            }
        }

        return null;
    }

    static string SetAside(string path, string aside)
    {
        var free = aside;
        for (var number = 2; File.Exists(free); number++)
            free = $"{aside}{number}";
        File.Move(path, free);
        return free;
    }

    /// <summary>With the mark, the drafts take their places; without it, they are of a save that never became whole.</summary>
    void Settle()
    {
        var isWhole = File.Exists(mark);
        foreach (var draft in Directory.GetFiles(folder, "*" + Draft))
        {
            var path = draft[..^Draft.Length];
            if (!isWhole)
            {
                File.Delete(draft);
                continue;
            }

            if (File.Exists(path))
                Move(path, path + Previous);
            Move(draft, path);
        }

        File.Delete(mark);
    }

    void Write(string path, byte[] bytes)
    {
        using (var file = new FileStream(path, FileMode.Create, FileAccess.Write))
        {
            file.Write(bytes);
            file.Flush(true);
        }

        Stepped?.Invoke();
    }

    void Move(string from, string to)
    {
        File.Move(from, to, true);
        Stepped?.Invoke();
    }
}
