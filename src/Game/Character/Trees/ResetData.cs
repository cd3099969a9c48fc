namespace BT.Ex;

/// <summary>An action that writes a slot of the blackboard: a fixed value, or what another slot holds.</summary>
public abstract class DataWriter<T>(string dataToReset, T defaultData, string? targetData, BTPrecondition? precondition)
    : BTAction(precondition)
{
    int _dataIdToReset;
    int _targetDataId;

    public override void Activate(Database db)
    {
        base.Activate(db);
        _dataIdToReset = db.GetDataId(dataToReset);
        _targetDataId = targetData is null ? -1 : db.GetDataId(targetData);
    }

    protected void Write() => database.SetData(_dataIdToReset, _targetDataId < 0 ? defaultData : database.GetData<T>(_targetDataId));
}

/// <summary>Writes a slot and ends; if asked, again when it is cleared.</summary>
public sealed class ResetData<T> : DataWriter<T>
{
    readonly bool _shouldClear;

    public ResetData(string dataToReset, T defaultData, bool shouldClear, BTPrecondition? precondition = null)
        : base(dataToReset, defaultData, null, precondition) => _shouldClear = shouldClear;

    public ResetData(string dataToReset, string targetData, bool shouldClear, BTPrecondition? precondition = null)
        : base(dataToReset, default!, targetData, precondition) => _shouldClear = shouldClear;

    public override void Clear()
    {
        base.Clear();
        if (_shouldClear)
            Write();
    }

    protected override BTResult Execute()
    {
        Write();
        return BTResult.Ended;
    }
}

/// <summary>Runs until it is cleared, and writes a slot then.</summary>
public sealed class ResetDataWhenClear<T> : DataWriter<T>
{
    public ResetDataWhenClear(string dataToReset, T defaultData, BTPrecondition? precondition = null)
        : base(dataToReset, defaultData, null, precondition)
    {
    }

    public ResetDataWhenClear(string dataToReset, string targetData, BTPrecondition? precondition = null)
        : base(dataToReset, default!, targetData, precondition)
    {
    }

    public override void Clear()
    {
        base.Clear();
        Write();
    }
}
