using System.Runtime.CompilerServices;
using Zell.Utils;

namespace BT;

/// <summary>The blackboard on which a character and its tree leave each other named values. A slot keeps its id for good.</summary>
public sealed class Database
{
    /// <summary>Numbers, flags and places lie in boxes that are written again, so that writing allocates nothing.</summary>
    readonly List<object?> _database = [];

    readonly List<string> _dataNames = [];

    /// <summary>The id of a slot, which is made empty when it is new.</summary>
    public int GetDataId(string name)
    {
        if (IndexOfDataId(name) is >= 0 and var id)
            return id;

        _dataNames.Add(name);
        _database.Add(null);
        return _database.Count - 1;
    }

    /// <summary>-1 when there is no such slot.</summary>
    public int IndexOfDataId(string name) => _dataNames.IndexOf(name);

    public bool ContainsData(string name) => IndexOfDataId(name) != -1;

    public T GetData<T>(string name)
    {
        var id = IndexOfDataId(name);
        if (id < 0)
            MyLog.LogError($"Database: Data for {name} does not exist!");
        return Read<T>(id);
    }

    public T GetData<T>(int id)
    {
        if (BTConfiguration.ENABLE_DATABASE_LOG)
            MyLog.Log($"Database: getting data for {_dataNames[id]}");
        return Read<T>(id);
    }

    public void SetData<T>(string name, T value) => SetData(GetDataId(name), value);

    public void SetData<T>(int id, T value)
    {
        if (_database[id] is StrongBox<T> box)
            box.Value = value;
        else
            _database[id] = typeof(T).IsValueType ? new StrongBox<T>(value) : value;
    }

    T Read<T>(int id) => _database[id] is StrongBox<T> box ? box.Value! : (T)_database[id]!;
}
