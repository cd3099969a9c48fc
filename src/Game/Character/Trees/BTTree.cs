namespace BT;

/// <summary>Runs a behaviour tree over a blackboard. Its owner starts it once and updates it every frame.</summary>
public abstract class BTTree(Database database)
{
    /// <summary>The slot that, when set, makes the tree drop what it does.</summary>
    public const string RESET = "Rest";

    int resetId;

    public Database database { get; } = database;

    public bool isRunning { get; set; } = true;

    protected BTNode? _root { get; set; }

    public void Start()
    {
        Init();
        _root?.Activate(database);
    }

    public void Update()
    {
        if (!isRunning)
            return;

        if (database.GetData<bool>(resetId))
        {
            Reset();
            database.SetData(resetId, false);
        }

        if (_root?.Evaluate() == true)
            _root.Tick();
    }

    public void Reset() => _root?.Clear();

    public void OnDestroy() => Reset();

    /// <summary>Builds the nodes and writes the first values.</summary>
    protected virtual void Init()
    {
        resetId = database.GetDataId(RESET);
        database.SetData(resetId, false);
    }
}
