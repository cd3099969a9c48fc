using System.Runtime;

namespace Engine.Tests.Devices;

public sealed class WarmupTests
{
    interface ICounter
    {
        int CountFar(Place[] places);
    }

    [Fact]
    public void Little_is_left_to_compile_when_something_is_first_called()
    {
        Warmup.Start(typeof(WarmupTests)).Join();
        Place[] places = [new(1, 2), new(3, 4), new(5, 6)];
        ICounter counter = new Counter();
        var before = JitInfo.GetCompiledMethodCount(true);
        var count = counter.CountFar(places);
        Assert.InRange(JitInfo.GetCompiledMethodCount(true) - before, 0, 12);
        Assert.Equal(2, count);
    }

    readonly record struct Place(int X, int Y);

    sealed class Counter : ICounter
    {
        public int CountFar(Place[] places)
        {
            var far = new Dictionary<Place, int>();
            foreach (var place in places.Where(static place => place.X > 2).OrderBy(static place => place.Y))
                far[place] = place.X;
            return far.Count;
        }
    }
}
