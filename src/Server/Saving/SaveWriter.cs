namespace Server;

/// <summary>
/// Brings saves to the disk on a thread of its own, so that no answer waits for it. Of a file that waits, the newest counts.
/// </summary>
sealed class SaveWriter(SaveFolder folder)
{
    readonly Lock gate = new();
    Dictionary<string, byte[]> waiting = [];
    Thread? thread;

    /// <summary>Why the last save failed; null when it is on the disk.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>The files are written together, and with those that could not be written before.</summary>
    public void Add(IEnumerable<(string Name, byte[] Bytes)> files)
    {
        lock (gate)
        {
            foreach (var (name, bytes) in files)
                waiting[name] = bytes;
            if (thread is not null || waiting.Count == 0)
                return;

            thread = new Thread(WriteAll) { IsBackground = true, Name = "Saves" };
            thread.Start();
        }
    }

    /// <summary>Waits until everything is written, or has failed.</summary>
    public void Finish()
    {
        Thread? running;
        lock (gate)
            running = thread;
        running?.Join();
    }

    void WriteAll()
    {
        while (Take() is { } files)
        {
            try
            {
                folder.Commit(files);
                Failure = null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                GiveUp(files, error);
                return;
            }
        }
    }

    Dictionary<string, byte[]>? Take()
    {
        lock (gate)
        {
            if (waiting.Count == 0)
            {
                thread = null;
                return null;
            }

            var files = waiting;
            waiting = [];
            return files;
        }
    }

    void GiveUp(Dictionary<string, byte[]> files, Exception error)
    {
        lock (gate)
        {
            foreach (var (name, bytes) in files)
                waiting.TryAdd(name, bytes);
            Failure = error;
            thread = null;
        }
    }
}
