/*
 * Runs a test on a new thread, which blocks until the test's task ends and then passes its summary
 * or exception to the returned task.
 */
using Xunit.Sdk;

namespace Testing;

static class OwnThread
{
    public static Task<RunSummary> Run(Func<Task<RunSummary>> test)
    {
        // Keeps the runner's continuations off the test's thread.
        var done = new TaskCompletionSource<RunSummary>(TaskCreationOptions.RunContinuationsAsynchronously);
        var thread = new Thread(() =>
        {
            try
            {
                done.SetResult(test().GetAwaiter().GetResult());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        thread.IsBackground = true;
        thread.Start();
        return done.Task;
    }
}
