namespace Wyx.Services;

/// <summary>The message bus of the game. Lists of subscribers may change while they are called, so they are walked by index.</summary>
public sealed class WyxBasicMessageBus : IWyxMessageBus
{
    readonly Dictionary<Type, List<object>> _subscriptions = [];

    public void Subscribe<T>(IWyxHandleMessage<T> subscriber) where T : class
    {
        if (!_subscriptions.TryGetValue(typeof(T), out var subscribers))
            _subscriptions[typeof(T)] = subscribers = [];
        subscribers.Add(subscriber);
    }

    public void Unsubscribe<T>(IWyxHandleMessage<T> subscriber) where T : class
    {
        if (!_subscriptions.TryGetValue(typeof(T), out var subscribers))
            return;

        var index = subscribers.FindIndex(other => ReferenceEquals(other, subscriber));
        if (index >= 0)
            subscribers.RemoveAt(index);
        if (subscribers.Count == 0)
            _subscriptions.Remove(typeof(T));
    }

    public void Post<T>(T message) where T : class
    {
        if (!_subscriptions.TryGetValue(typeof(T), out var subscribers))
            return;

        for (var i = 0; i < subscribers.Count; i++)
            ((IWyxHandleMessage<T>)subscribers[i]).Handle(message);
    }
}
