namespace Wyx.Services;

/// <summary>Listens for messages of one type.</summary>
public interface IWyxHandleMessage<in T> where T : class
{
    void Handle(T message);
}
