namespace Wyx.Services;

/// <summary>Hands each message to everybody who listens for its type, before the posting call returns.</summary>
public interface IWyxMessageBus
{
    void Subscribe<T>(IWyxHandleMessage<T> subscriber) where T : class;

    void Unsubscribe<T>(IWyxHandleMessage<T> subscriber) where T : class;

    void Post<T>(T message) where T : class;
}
