/*
 * Checks the static Messenger, which keeps listeners by number and calls those whose parameter
 * types match the post exactly.
 */
using Zell.Messages;

namespace Game.Tests.Core;

public class MessengerTests
{
    [GameFact]
    public void A_post_reaches_only_listeners_for_its_exact_types()
    {
        var got = new List<int>();
        Messenger.AddListener<int>(420, got.Add);
        Messenger.Post(420, 2L);
        Messenger.Post(420);
        Messenger.Post(420, 2);
        Messenger.Post(7);
        Assert.Equal([2], got);
        // Number 420 already has a listener taking an int, so one without parameters is refused;
        // the next post shows that the first is unharmed.
        Assert.Throws<InvalidCastException>(() => Messenger.AddListener(420, () => { }));
        Messenger.Post(420, 3);
        Assert.Equal([2, 3], got);
    }

    [GameFact]
    public void Listeners_that_come_or_go_during_a_post_count_from_the_next_one()
    {
        var got = new List<string>();
        Messenger.AddListener(1, Once);
        Messenger.AddListener(1, Always);
        Messenger.Post(1);
        Assert.Equal(["once", "always"], got);
        Messenger.Post(1);
        // A post works on the listeners it started with: Once still lets Always run and adds late,
        // which is first heard in the second post.
        Assert.Equal(["once", "always", "always", "late"], got);

        void Once()
        {
            got.Add("once");
            Messenger.RemoveListener(1, Once);
            Messenger.AddListener(1, () => got.Add("late"));
        }

        void Always() => got.Add("always");
    }

    [GameFact]
    public void Tables_of_listeners_are_added_and_removed_at_once_and_permanent_ones_stay()
    {
        var count = 0;
        var table = new Dictionary<int, Delegate> { [397] = (Action)(() => count++), [398] = (Action<int>)(by => count += by) };
        Messenger.AddListener(table);
        Messenger.AddListener(table);
        Messenger.RemoveListener(table);
        Messenger.MarkAsPermanent(397);
        Messenger.Cleanup();
        Messenger.Post(397);
        Messenger.Post(398, 10);
        // Adding twice and removing once leaves one of each. Cleanup spares the permanent 397,
        // which adds 1, and drops 398, which would have added 10.
        Assert.Equal(1, count);
    }
}
