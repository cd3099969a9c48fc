using System.Security.Cryptography;
using CSV;
using Engine;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>
/// The folder with the game's files. New files are gathered beside the old ones and take their places together: first the new list is
/// written under a name of its own, then the files are moved, then the list. Wherever that stops, the next start finishes it, so that
/// the folder always holds one whole version.
/// </summary>
public sealed class UpdateFolder(string folder)
{
    const string Draft = ".new";

    /// <summary>Told after each step of a change of version.</summary>
    public event Action? Stepped;

    string List => PathOf(ConstNames.sLocalFileListName);

    /// <summary>The list of a version whose files are all there but not all in their places.</summary>
    string NextList => PathOf("filelist.next.new");

    public string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>Where a new file waits for the others.</summary>
    public string DraftOf(string name) => PathOf(name) + Draft;

    public bool HasList => File.Exists(List);

    /// <summary>A change of version has begun and couldn't be finished: nobody knows which files are new.</summary>
    public bool IsHalfChanged => File.Exists(NextList);

    public byte[] ReadList() => File.ReadAllBytes(List);

    /// <summary>Puts a list that can't be read out of the way, so that the game begins as if it had none.</summary>
    public void GiveUpList() => File.Move(List, PathOf("filelist.broken.new"), true);

    /// <summary>Compares a new file with what its list says. Can run on a worker.</summary>
    public DraftState CheckDraft(NetGameFileInfo file)
    {
        var draft = new FileInfo(DraftOf(file.Filename));
        if (!draft.Exists || draft.Length != file.Length)
            return DraftState.Incomplete;

        if (DigestOf(draft.FullName) != file.MD5)
            return DraftState.Wrong;

        return file.Filename == ConstNames.sLocalCSVDataPath && !AreTablesUsable(draft.FullName) ? DraftState.Unusable : DraftState.Whole;
    }

    /// <summary>The digest of a file as the lists write it.</summary>
    public static string DigestOf(string path)
    {
        using var content = File.OpenRead(path);
        return Convert.ToHexStringLower(MD5.HashData(content));
    }

    public void DropDraft(NetGameFileInfo file)
    {
        try
        {
            File.Delete(DraftOf(file.Filename));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Info($"The draft of {file.Filename} stays: {error.Message}");
        }
    }

    /// <summary>Deletes new files that came for a version which was withdrawn since.</summary>
    public void DropOtherDrafts(IEnumerable<NetGameFileInfo> awaited)
    {
        var kept = awaited.Select(file => DraftOf(file.Filename)).ToHashSet();
        foreach (var draft in Directory.GetFiles(folder, "*" + Draft).Where(draft => !kept.Contains(draft)))
            File.Delete(draft);
    }

    /// <summary>Makes the new files and their list the ones that count.</summary>
    public void Commit(byte[] list)
    {
        var next = GameFileList.Read(list);
        WholeFile.Write(NextList, list);
        Stepped?.Invoke();
        Finish(next);
    }

    /// <summary>Finishes a change of version that was stopped in the middle.</summary>
    public void Recover()
    {
        Directory.CreateDirectory(folder);
        if (File.Exists(NextList))
            Finish(GameFileList.Read(File.ReadAllBytes(NextList)));
    }

    static bool AreTablesUsable(string path)
    {
        var loader = new CSVData(new TableSet { ReportError = static _ => { } });
        try
        {
            loader.Load(File.ReadAllBytes(path));
            return loader.IsWhole;
        }
        catch (TableLoadException)
        {
            return false;
        }
    }

    void Finish(GameFileList next)
    {
        var files = next.Files ?? [];
        foreach (var file in files)
        {
            if (!File.Exists(DraftOf(file.Filename)))
                continue;

            File.Move(DraftOf(file.Filename), PathOf(file.Filename), true);
            Stepped?.Invoke();
        }

        DeleteStale(files);
        Stepped?.Invoke();
        File.Move(NextList, List, true);
    }

    /// <summary>Deletes what only the old list names.</summary>
    void DeleteStale(IReadOnlyList<NetGameFileInfo> files)
    {
        if (!HasList)
            return;

        var kept = files.Select(file => file.Filename).ToHashSet(StringComparer.OrdinalIgnoreCase);
        try
        {
            foreach (var old in GameFileList.Read(ReadList()).Files ?? [])
            {
                if (!kept.Contains(old.Filename))
                    Delete(PathOf(old.Filename));
            }
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old files stay: {error.Message}");
        }
    }

    static void Delete(string path)
    {
        try
        {
            File.Delete(path);
            MyLog.Log($"deleting local file : {path}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            MyLog.LogError($"delet local file failed : {path}");
        }
    }
}
