using System.Diagnostics;
using CSV;
using Zell.Network;

namespace Server;

partial class LocalServer
{
    const int StepMilliseconds = 5;

    readonly ManualResetEvent stopping = new(false);
    Thread? thread;

    /// <summary>Starts a server that runs by itself until it is disposed, on ports that only this machine can reach.</summary>
    public static LocalServer Start(string folder, TableSet tables, bool hasNeighbours = true)
    {
        var server = new LocalServer(folder, tables, new Wires());
        server.Clock.Start = TimeProvider.System.GetUtcNow();
        server.Clock.TimeZone = (int)TimeProvider.System.GetLocalNow().Offset.TotalHours;
        if (hasNeighbours)
            server.Feature<Neighbours>().MoveIn();
        server.thread = new Thread(server.Run) { IsBackground = true, Name = "Server" };
        server.thread.Start();
        return server;
    }

    void Run()
    {
        var watch = Stopwatch.StartNew();
        var last = TimeSpan.Zero;
        while (!stopping.WaitOne(StepMilliseconds))
        {
            var now = watch.Elapsed;
            try
            {
                Advance((now - last).TotalSeconds);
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
