using Zell.GameData;

namespace Game.Tests.State;

public sealed class PageCacheTests
{
    [Theory]
    [InlineData(5, 4, 5)]
    [InlineData(2, 2, 3)]
    [InlineData(3, 3, 4)]
    [InlineData(7, 3, 4)]
    public void The_window_moves_a_page_at_a_time(int arrives, int low, int high)
    {
        var pages = new Pages();
        pages.OnNewPage([4], 4, 9);
        pages.OnNewPage([arrives], arrives, 9);
        Assert.Equal([low, high], pages.GetMembers());
        Assert.True(pages.PrevPage() && pages.NextPage());
        Assert.Equal([low - 1, high + 1], pages.Asked);
    }

    [Fact]
    public void A_list_that_begins_anew_keeps_nothing_of_the_old_one()
    {
        var pages = new Pages();
        pages.OnNewPage([4], 4, 9);
        pages.Restart();
        pages.OnNewPage([1], 1, 1);
        Assert.Equal([1], pages.GetMembers());
        Assert.False(pages.PrevPage() || pages.NextPage());
    }

    /// <summary>Begins with page 3. Each page holds its own number.</summary>
    sealed class Pages() : PageCache<int>(3, 9, [3])
    {
        public List<int> Asked { get; } = [];

        protected override void RequestPage(int page) => Asked.Add(page);
    }
}
