namespace BT;

/// <summary>The gate of a node. As a leaf it waits until it holds.</summary>
public abstract class BTPrecondition : BTNode
{
    public abstract bool Check();

    public override BTResult Tick() => Check() ? BTResult.Ended : BTResult.Running;
}

/// <summary>A gate that looks at one slot of the blackboard.</summary>
public abstract class BTPreconditionUseDB(string dataToCheck) : BTPrecondition
{
    int _dataIdToCheck;

    public override void Activate(Database db)
    {
        base.Activate(db);
        _dataIdToCheck = db.GetDataId(dataToCheck);
    }

    protected T Read<T>() => database.GetData<T>(_dataIdToCheck);
}

/// <summary>Compares a number of the blackboard with a fixed one.</summary>
public sealed class BTPreconditionFloat(string dataToCheck, float rhs, BTPreconditionFloat.FloatFunction func)
    : BTPreconditionUseDB(dataToCheck)
{
    public enum FloatFunction
    {
        LessThan = 1,
        GreaterThan = 2,
        EqualTo = 3,
    }

    public override bool Check() => func switch
    {
        FloatFunction.LessThan => Read<float>() < rhs,
        FloatFunction.GreaterThan => Read<float>() > rhs,
        FloatFunction.EqualTo => Read<float>() == rhs,
        _ => false,
    };
}

/// <summary>Asks for a flag of the blackboard to be set, or not to be.</summary>
public sealed class BTPreconditionBool(string dataToCheck, bool rhs) : BTPreconditionUseDB(dataToCheck)
{
    public override bool Check() => Read<bool>() == rhs;
}

/// <summary>Asks for a slot of the blackboard to be empty, or not to be.</summary>
public sealed class BTPreconditionNull(string dataToCheck, BTPreconditionNull.NullFunction func) : BTPreconditionUseDB(dataToCheck)
{
    public enum NullFunction
    {
        NotNull = 1,
        Null = 2,
    }

    public override bool Check() => Read<object?>() is not null == (func == NullFunction.NotNull);
}
