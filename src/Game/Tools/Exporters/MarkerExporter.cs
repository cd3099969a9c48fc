using System.Numerics;
using System.Text;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Turns what designers have put into a scene into a file from which tables are made. In play it only hides.</summary>
public abstract class MarkerExporter : Component
{
    /// <summary>Where all exported files go.</summary>
    public static string Folder => Path.Combine(World.Current.Get<DataFolders>().Writable, "MapExportTemp");

    /// <summary>The file that was written last; null when there was nothing to write.</summary>
    public string? Written { get; private set; }

    public abstract void EditorExportRes2CSV();

    protected override void OnStarted() => Object.SetActive(false);

    /// <summary>Tables that were loaded just for this are dropped again; those of a running game stay.</summary>
    protected static void WithTables(Action<LocalData> read)
    {
        var wasLoaded = LocalData.Instance.IsLoaded;
        LocalData.Instance.Initialize();
        read(LocalData.Instance);
        if (!wasLoaded)
            LocalData.Instance.DestroyInstance();
    }

    protected static SceneObject Put(SceneObject item, Vector3 position, float yaw = 0)
    {
        item.Transform.Position = position;
        item.Transform.Rotation = Rotation.Yaw(yaw);
        return item;
    }

    protected static void PutMonster(SceneObject zone, int id, Vector3 position, float yaw = 0) =>
        Put(new SceneObject($"{id}", zone), position, yaw).Add<MonsterGenPoint>().generatorId = id;

    protected SceneObject AddMonsterZone() => new SceneObject("Monster", Object).Add<MonsterZone>().Object;

    protected void Write(string name, object text, string done, bool hasOrderMark = false)
    {
        var file = Path.Combine(Directory.CreateDirectory(Folder).FullName, name);
        WholeFile.Write(file, [.. hasOrderMark ? Encoding.UTF8.Preamble : [], .. Encoding.UTF8.GetBytes($"{text}")]);
        Written = file;
        MyLog.Log(done);
    }
}
