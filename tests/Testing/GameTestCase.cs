/*
 * Moves the run of a test case off the runner's thread. Both classes override RunAsync and hand
 * the base call to OwnThread.Run, whose task completes with the run's summary. State kept per
 * thread therefore starts fresh for each case, while the rows of a GameTheoryTestCase share one
 * thread and see what earlier rows left there.
 */
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Testing;

/// <summary>Runs one test, with the creation of its class, on a new thread.</summary>
public sealed class GameTestCase : XunitTestCase
{
    /// <summary>
    /// xUnit needs this constructor to rebuild a serialized case, whose values it then fills in by
    /// deserializing.
    /// </summary>
    [Obsolete("Called by the runner")]
    public GameTestCase()
    {
    }

    public GameTestCase(
        IMessageSink sink, TestMethodDisplay display, TestMethodDisplayOptions options, ITestMethod method, object[]? row = null)
        : base(sink, display, options, method, row)
    {
    }

    public override Task<RunSummary> RunAsync(
        IMessageSink diagnosticMessageSink,
        IMessageBus messageBus,
        object[] constructorArguments,
        ExceptionAggregator aggregator,
        CancellationTokenSource cancellationTokenSource) =>
        OwnThread.Run(() => base.RunAsync(diagnosticMessageSink, messageBus, constructorArguments, aggregator, cancellationTokenSource));
}

/// <summary>Runs all rows of a table whose values can't be told apart beforehand, on one new thread.</summary>
public sealed class GameTheoryTestCase : XunitTheoryTestCase
{
    [Obsolete("Called by the runner")]
    public GameTheoryTestCase()
    {
    }

    public GameTheoryTestCase(IMessageSink sink, TestMethodDisplay display, TestMethodDisplayOptions options, ITestMethod method)
        : base(sink, display, options, method)
    {
    }

    public override Task<RunSummary> RunAsync(
        IMessageSink diagnosticMessageSink,
        IMessageBus messageBus,
        object[] constructorArguments,
        ExceptionAggregator aggregator,
        CancellationTokenSource cancellationTokenSource) =>
        OwnThread.Run(() => base.RunAsync(diagnosticMessageSink, messageBus, constructorArguments, aggregator, cancellationTokenSource));
}
