/*
 * Checks the order in which a behaviour tree enters, runs and leaves its nodes, and how its
 * blackboard answers for names and types. Grow adds the children, builds the tree on the shared
 * board and starts it. Pass then lets a frame go by, updates the tree and returns what the Steps
 * leaves wrote to the shared log: "+name" on entering, "name" on running, "-name" on leaving. What
 * a test changes on the board shows in the string of the next pass.
 */
using BT;
using BT.Ex;

namespace Game.Tests.Character;

public sealed class BehaviourTreeTests : IDisposable
{
    readonly TestWorld world = new();
    readonly Database board = new();
    readonly List<string> log = [];

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Something_more_urgent_cuts_an_action_short_and_a_reset_does_too()
    {
        board.SetData("alarm", false);
        var tree = Grow(new BTPrioritySelector(), Leaf("flee", 2, "alarm"), Leaf("graze", 99));
        Assert.Equal("+graze graze", Pass(tree));
        board.SetData("alarm", true);
        Assert.Equal("-graze +flee flee", Pass(tree));
        // The pass before took the first of two steps; this one brings left from 1 to 0, so the
        // action ends and exits at once. The alarm is still on, so the next pass enters it anew.
        Assert.Equal("flee -flee", Pass(tree));
        Assert.Equal("+flee flee", Pass(tree));
        board.SetData(BTTree.RESET, true);
        Assert.Equal("-flee +flee flee", Pass(tree));
        Assert.False(board.GetData<bool>(BTTree.RESET));
    }

    [GameFact]
    public void A_sequence_that_is_stopped_loses_its_place()
    {
        board.SetData("open", true);
        var tree = Grow(new BTSequence(), Leaf("knock", 1), Leaf("enter", 2, "open"), new ResetData<bool>("open", false, false));
        Assert.Equal(["+knock knock -knock", "+enter enter"], [Pass(tree), Pass(tree)]);
        board.SetData("open", false);
        Assert.Equal("-enter", Pass(tree));
        board.SetData("open", true);
        // The gate closed during "enter", so the sequence begins again at "knock". The last pass
        // is silent because ResetData logs nothing while it sets "open" back to false.
        Assert.Equal(["+knock knock -knock", "+enter enter", "enter -enter", ""], [Pass(tree), Pass(tree), Pass(tree), Pass(tree)]);
        Assert.False(board.GetData<bool>("open"));
    }

    [GameFact]
    public void A_tree_thinks_at_its_own_pace_and_ignores_what_was_added_too_late()
    {
        var root = new BTPrioritySelector { interval = BTConfiguration.min_state_interval };
        var tree = Grow(root, Leaf("tick", 999, "wanted"));
        board.SetData("wanted", true);
        root.AddChild(Leaf("late", 1));
        // 63 frames of 1/65 s make about 0.97 s; 9 passes with output are one thought in seven
        // frames on average.
        Assert.Equal(9, Enumerable.Range(0, 63).Count(_ => Pass(tree, 1 / 65f) != ""));
        board.SetData("wanted", false);
        // "late" has no gate and would be entered here, now that "tick" is barred, if children
        // added after Start counted.
        Assert.Equal("-tick", Pass(tree));
    }

    [GameFact]
    public void The_blackboard_refuses_what_it_does_not_hold()
    {
        Assert.Equal((0, 1, 0), (board.GetDataId("a"), board.GetDataId("b"), board.GetDataId("a")));
        Assert.Null(board.GetData<string>("a"));
        // The slot exists but holds null, which a string may be and a float may not.
        Assert.ThrowsAny<Exception>(() => board.GetData<float>("a"));
        board.SetData("a", "text");
        Assert.Throws<InvalidCastException>(() => board.GetData<Database>("a"));
        Assert.Throws<ArgumentOutOfRangeException>(() => board.GetData<int>("c"));
        world.Expect("Database: Data for c does not exist!");
    }

    Tree Grow(BTNode root, params BTNode[] children)
    {
        Array.ForEach(children, root.AddChild);
        var tree = new Tree(board, root);
        tree.Start();
        return tree;
    }

    Steps Leaf(string name, int steps, string? gate = null) =>
        new(steps, log, gate is null ? null : new BTPreconditionBool(gate, true)) { name = name };

    string Pass(Tree tree, float seconds = 0.2f)
    {
        log.Clear();
        world.Frames(1, seconds);
        tree.Update();
        return string.Join(' ', log);
    }

    sealed class Tree : BTTree
    {
        public Tree(Database board, BTNode root) : base(board) => _root = root;
    }

    sealed class Steps(int steps, List<string> log, BTPrecondition? gate) : BTAction(gate)
    {
        int left;

        protected override void Enter()
        {
            left = steps;
            log.Add($"+{name}");
        }

        protected override void Exit() => log.Add($"-{name}");

        protected override BTResult Execute()
        {
            log.Add(name);
            return --left > 0 ? BTResult.Running : BTResult.Ended;
        }
    }
}
