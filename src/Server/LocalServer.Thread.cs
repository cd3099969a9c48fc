using System.Diagnostics;
using CSV;
using Zell.Network;

namespace Server;

partial class LocalServer
{
    const int StepMilliseconds = 5;

    /// <summary>Whoever stands still for longer has slept, and his machine with him.</summary>
    static readonly TimeSpan nap = TimeSpan.FromMinutes(1);

    /// <summary>A machine that seems to have slept for longer has had its clock set, which can wait for the next start.</summary>
    static readonly TimeSpan longestSleep = TimeSpan.FromDays(3);

    readonly ManualResetEvent stopping = new(false);
    Thread? thread;

    /// <summary>Starts a server that runs by itself until it is disposed, on ports that only this machine can reach.</summary>
    /// <param name="folder">The folder of its saves.</param>
    /// <param name="tables">The game's tables.</param>
    /// <param name="hasNeighbours">Whether the neighbours have moved in.</param>
    /// <param name="ports">The ports that it had the last time; see <see cref="Ports"/>.</param>
    public static LocalServer Start(string folder, TableSet tables, bool hasNeighbours = true, IEnumerable<int>? ports = null)
    {
        var server = new LocalServer(folder, tables, new Wires { Ports = new(ports ?? []) });
        server.SetClock(TimeProvider.System.GetLocalNow());
        if (hasNeighbours)
            server.Feature<Neighbours>().MoveIn();
        server.thread = new Thread(server.Run) { IsBackground = true, Name = "Server" };
        server.thread.Start();
        return server;
    }

    /// <summary>Begins at a time of the machine's clock, or where the newest save left off if that is later.</summary>
    public void SetClock(DateTimeOffset machine)
    {
        Clock.TimeZone = (int)machine.Offset.TotalHours;
        var known = Get<KnownTime>();
        if (known.Latest == 0)
            known.Latest = (Get<Calendar>().Day * HoursOfADay - Clock.TimeZone) * Hour;
        Clock.Start = DateTimeOffset.FromUnixTimeMilliseconds(known.At(machine.ToUnixTimeMilliseconds()));
    }

    /// <summary>After the machine has slept it is later, as after a start, but nobody has played meanwhile.</summary>
    public void CatchUp(DateTimeOffset machine)
    {
        var late = machine.AddMilliseconds(Get<KnownTime>().Lead) - DateTimeOffset.FromUnixTimeMilliseconds(Clock.Now);
        if (late > nap && late < longestSleep)
            Clock.Advance(late.TotalSeconds);
    }

    void Run()
    {
        var watch = Stopwatch.StartNew();
        var last = TimeSpan.Zero;
        while (!stopping.WaitOne(StepMilliseconds))
        {
            var now = watch.Elapsed;
            var passed = now - last;
            try
            {
                CatchUp(TimeProvider.System.GetUtcNow());
                Advance(passed < nap ? passed.TotalSeconds : 0);
            }
            catch (Exception error)
            {
                ReportError("A step failed", error);
            }

            last = now;
        }
    }

    void StopThread()
    {
        stopping.Set();
        thread?.Join();
    }
}
