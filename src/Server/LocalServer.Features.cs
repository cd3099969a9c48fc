using System.Reflection;
using Game.ServerCore.pb;

namespace Server;

partial class LocalServer
{
    readonly List<Feature> features = [];
    readonly List<(Feature Owner, Action<object> Hear)> listeners = [];

    /// <summary>The one feature of a kind.</summary>
    public T Feature<T>() where T : Feature => features.OfType<T>().First();

    /// <summary>Tells every feature that listens, at once and in their order.</summary>
    public void Raise(object happening)
    {
        foreach (var (owner, hear) in listeners)
            Try(owner, _ => hear(happening));
    }

    internal void Listen<T>(Feature owner, Action<T> listener) where T : class
    {
        listeners.Add((owner, Hear));

        void Hear(object happening)
        {
            if (happening is T wanted)
                listener(wanted);
        }
    }

    internal void Create(Player player)
    {
        foreach (var feature in features)
            feature.OnCreated(player);
        SaveSoon();
    }

    internal void Enter(Player player, ProtoEnterMapResponse snapshot)
    {
        BeginDay();
        BeginDay(player);
        foreach (var feature in features)
            feature.OnEntered(player, snapshot);
    }

    internal void EnterScene(Player player, S2CEnterScene scene)
    {
        foreach (var feature in features)
            feature.OnEnteredScene(player, scene);
    }

    internal void Leave(Player player) => TellAll(feature => feature.OnLeft(player));

    /// <summary>Features run in the order of their names, but each after those that it names.</summary>
    void JoinFeatures()
    {
        var kinds = typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract);
        foreach (var kind in kinds.OrderBy(type => type.Name, StringComparer.Ordinal))
            Add(kind, []);
        foreach (var feature in features)
            feature.Join(this);

        void Add(Type kind, Type[] waiting)
        {
            if (waiting.Contains(kind))
                throw new InvalidOperationException($"{kind.Name} runs after itself");
            if (features.Exists(kind.IsInstanceOfType))
                return;

            foreach (var earlier in kind.GetCustomAttribute<AfterAttribute>()?.Features ?? [])
                Add(earlier, [.. waiting, kind]);
            features.Add((Feature)Activator.CreateInstance(kind)!);
        }
    }

    void PassSecond()
    {
        BeginDay();
        TellAll(feature => feature.OnSecond());
        foreach (var player in Players.All.Where(player => player.IsPlaying).ToArray())
        {
            if (BeginDay(player))
                TellAll(feature => feature.OnMidnight(player));
            TellAll(feature => feature.OnSecond(player));
        }
    }

    void BeginDay()
    {
        if (Get<Calendar>().TurnTo(Today))
            TellAll(feature => feature.OnNewDay());
    }

    /// <summary>Answers whether it is a new day for the player.</summary>
    bool BeginDay(Player player)
    {
        if (!player.Get<Calendar>().TurnTo(Today))
            return false;

        TellAll(feature => feature.OnNewDay(player));
        return true;
    }

    void TellAll(Action<Feature> act)
    {
        foreach (var feature in features)
            Try(feature, act);
    }

    /// <summary>A fault in one feature is reported, and the others go on.</summary>
    void Try(Feature feature, Action<Feature> act)
    {
        try
        {
            act(feature);
        }
        catch (Exception error)
        {
            ReportError($"{feature.GetType().Name} failed", error);
        }
    }
}
