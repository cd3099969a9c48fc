namespace Zell.Network;

/// <summary>Does one thing once the answer to a request has come.</summary>
public sealed class AnswerCallback(Action run) : IUseItemCallback
{
    public void Run() => run();
}
