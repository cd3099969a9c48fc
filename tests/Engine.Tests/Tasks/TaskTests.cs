namespace Engine.Tests.Tasks;

public class TaskTests
{
    [GameFact]
    public void A_task_begins_at_once_and_goes_on_in_the_step_in_which_its_inner_task_ends()
    {
        using var world = new TestWorld();
        var steps = new List<string>();
        var tasks = world.World.Tasks;
        tasks.Start(Outer());
        Assert.Equal(["outer", "inner"], steps);
        world.Frames();
        Assert.Equal(["outer", "inner", "inner ends", "outer ends"], steps);
        Assert.Equal(0, tasks.Count);

        IEnumerator<IWaitable?> Outer()
        {
            steps.Add("outer");
            yield return tasks.Start(Inner());
            steps.Add("outer ends");
        }

        IEnumerator<IWaitable?> Inner()
        {
            steps.Add("inner");
            yield return null;
            steps.Add("inner ends");
        }
    }

    [GameFact]
    public void Waiting_follows_the_clock_and_ends_with_the_owner()
    {
        using var world = new TestWorld();
        var count = 0;
        var item = new SceneObject("a");
        var owner = item.Add<Owner>();
        owner.Run(Count());
        world.Frames(3, 0.5f);
        Assert.Equal(1, count);
        item.SetActive(false);
        world.Frames(10, 0.5f);
        Assert.Equal(1, count);

        // Also with one that has never run.
        owner.Run(Count());
        item.Destroy();
        world.Frames(10, 0.5f);
        Assert.Equal(1, count);

        IEnumerator<IWaitable?> Count()
        {
            while (true)
            {
                yield return Wait.Seconds(1);
                count++;
            }
        }
    }

    [GameFact]
    public void A_failed_task_is_logged_and_lets_the_waiting_one_go_on()
    {
        using var world = new TestWorld();
        var after = false;
        var task = world.World.Tasks.Start(Outer());
        world.Frames(2);
        Assert.True(after && task.IsDone);
        world.Expect("on purpose");

        IEnumerator<IWaitable?> Outer()
        {
            yield return world.World.Tasks.Start(Bad());
            after = true;
        }

        static IEnumerator<IWaitable?> Bad()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }
    }

    sealed class Owner : Component;
}
