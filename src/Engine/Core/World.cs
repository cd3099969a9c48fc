namespace Engine;

/// <summary>Everything that runs on one thread: the clock, the scenes and the services, advanced frame by frame.</summary>
public sealed class World
{
    /// <summary>The seconds between two fixed steps.</summary>
    public const float FixedStep = 0.02f;

    const int MostFixedSteps = 5;

    [ThreadStatic] static World? current;

    readonly Dictionary<Type, object> services = [];
    readonly List<Action>[] stages = [.. Enum.GetValues<FrameStage>().Select(_ => new List<Action>())];
    int lastId;
    float fixedTime;

    public World()
    {
        current = this;
        Life = new Lifecycle();
        Scenes = new SceneManager(this);
        Tasks = new TaskRunner();
    }

    /// <summary>Raised when the program ends, after the components were told.</summary>
    public event Action? Quitting;

    public static World Current => current ?? new World();

    public Clock Clock { get; } = new();

    public Log Log { get; } = new();

    public RandomSource Random { get; } = new(1);

    public SceneManager Scenes { get; }

    public TaskRunner Tasks { get; }

    internal Lifecycle Life { get; }

    /// <summary>Lets the calling thread look into this world, while the world's own thread rests.</summary>
    public void MakeCurrent() => current = this;

    /// <summary>The one service of a type, made on first use.</summary>
    public T Get<T>() where T : class, new()
    {
        if (services.TryGetValue(typeof(T), out var service))
            return (T)service;

        var made = new T();
        services[typeof(T)] = made;
        return made;
    }

    /// <summary>Puts a service in place of the one that <see cref="Get{T}"/> would make.</summary>
    public void Set<T>(T service) where T : class => services[typeof(T)] = service;

    /// <summary>Adds an engine step that runs once a frame, in the order in which steps of a stage were added.</summary>
    public void AddStep(FrameStage stage, Action step) => stages[(int)stage].Add(step);

    /// <summary>Runs one frame that lasts the given seconds.</summary>
    public void Frame(float seconds)
    {
        Clock.Advance(seconds);
        Run(FrameStage.Input);
        Scenes.ChangeIfAsked();
        Life.StartWaiting();
        RunFixedSteps();
        Life.RunFrame();
        Run(FrameStage.Frame);
        Tasks.Step();
        Run(FrameStage.Animation);
        Life.RunLateFrame();
        Run(FrameStage.Late);
        Life.DestroyCondemned();
        Tasks.StepAfterFrame();
        Run(FrameStage.End);
    }

    /// <summary>Tells every component that the application lost or gained the player's attention.</summary>
    public void Focus(bool focused) => Life.ForAll(component => component.OnAppFocus(focused));

    public void Pause(bool paused) => Life.ForAll(component => component.OnAppPause(paused));

    /// <summary>Tells every component that the application ends, then destroys all objects.</summary>
    public void Quit()
    {
        Life.ForAll(component => component.OnAppQuit());
        Quitting?.Invoke();
        Scenes.Clear();
    }

    internal int NextId() => ++lastId;

    void RunFixedSteps()
    {
        fixedTime = Math.Min(fixedTime + Clock.DeltaTime, FixedStep * MostFixedSteps);
        while (fixedTime >= FixedStep)
        {
            fixedTime -= FixedStep;
            Life.RunFixedFrame();
            Run(FrameStage.Fixed);
        }
    }

    void Run(FrameStage stage)
    {
        var steps = stages[(int)stage];
        for (var i = 0; i < steps.Count; i++)
        {
            try
            {
                steps[i]();
            }
            catch (Exception error)
            {
                Log.Write(LogLevel.Error, $"{stage} step failed", error);
            }
        }
    }
}
