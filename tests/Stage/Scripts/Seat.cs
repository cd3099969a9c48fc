using System.Runtime.ExceptionServices;
using Stage.Driving;

namespace Stage.Scripts;

/// <summary>
/// One player's game on a thread of its own, since a game's static state belongs to its thread. Only one thread runs at a time.
/// </summary>
public sealed class Seat : IDisposable
{
    readonly SemaphoreSlim asked = new(0);
    readonly SemaphoreSlim done = new(0);
    readonly Thread thread;
    Action? work;
    ExceptionDispatchInfo? failure;

    public Seat(Func<GameDriver> start)
    {
        thread = new Thread(Serve) { IsBackground = true, Name = "Game" };
        thread.Start();
        Run(() => Game = start());
    }

    public GameDriver Game { get; private set; } = null!;

    /// <summary>Does something in this game and waits for it.</summary>
    public void Run(Action action)
    {
        if (Thread.CurrentThread == thread)
        {
            action();
            return;
        }

        work = action;
        failure = null;
        asked.Release();
        done.Wait();
        failure?.Throw();
    }

    public void Dispose()
    {
        try
        {
            Run(Game.Dispose);
        }
        finally
        {
            work = null;
            asked.Release();
        }
    }

    void Serve()
    {
        for (asked.Wait(); work is not null; asked.Wait())
        {
            try
            {
                work();
            }
            catch (Exception error)
            {
                failure = ExceptionDispatchInfo.Capture(error);
            }

            done.Release();
        }
    }
}
