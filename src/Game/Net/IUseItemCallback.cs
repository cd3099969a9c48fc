namespace Zell.Network;

/// <summary>What a panel wants done once the answer to its request has come.</summary>
public interface IUseItemCallback
{
    void Run();
}
