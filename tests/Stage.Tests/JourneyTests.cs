using Stage.Driving;
using Stage.Scripts;

namespace Stage.Tests;

public sealed class JourneyTests(JourneyTests.AllJourneys journeys) : IClassFixture<JourneyTests.AllJourneys>
{
    public static TheoryData<string> Names => [.. AllJourneys.Names];

    [Theory]
    [MemberData(nameof(Names))]
    public Task TheJourneyPasses(string name) => journeys.Runs[name];

    /// <summary>Plays all journeys side by side, as many at a time as there are processors.</summary>
    public sealed class AllJourneys
    {
        readonly SemaphoreSlim places = new(Environment.ProcessorCount);

        public AllJourneys() =>
            Runs = Names.ToDictionary(name => name, name => Task.Factory.StartNew(() => Run(name), TaskCreationOptions.LongRunning));

        public static IEnumerable<string> Names =>
            Directory.GetFiles(Checkout.Journeys, "*.txt").Select(file => Path.GetFileNameWithoutExtension(file))
                .Where(name => name[0] != '_').Order();

        public Dictionary<string, Task> Runs { get; }

        void Run(string name)
        {
            places.Wait();
            using var play = new Play(TextWriter.Null);
            try
            {
                play.RunFile(Path.Combine(Checkout.Journeys, $"{name}.txt"));
                play.Finish();
            }
            catch (StageException error)
            {
                throw new StageException($"{error.Message}\n{play.Describe()}");
            }
            finally
            {
                places.Release();
            }
        }
    }
}
