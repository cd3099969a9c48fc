/*
 * Checks how an Animator changes states and drives bones, hanging objects, clothes and plain
 * children. The constructor builds a body with a three-bone skeleton, a controller of four states
 * and an object that hangs on the bone "hand". Tests start a state with CrossFade, let time pass
 * through world.Frames or Advance, and read the hand's position, the Pose or Current. The clips
 * move bones evenly, so expected heights follow from the elapsed time.
 */
using System.Numerics;

namespace Engine.Tests.Animation;

public class AnimatorTests : IDisposable
{
    const float Frame = 0.05f;

    readonly TestWorld world = new();
    readonly Skeleton skeleton =
        new(["hips", "leg", "hand"], [-1, 0, 0], [new(0, 1, 0), new(0, 0.5f, 0), new(0.5f, 1, 0)]) { UpperFrom = 2 };
    readonly Animator animator;
    readonly SceneObject hand;

    public AnimatorTests()
    {
        // "wave" is the one clip that changes over time, and "empty" is a known state without a
        // clip, unlike a name that is missing here.
        var states = new Dictionary<string, AnimationClip?>
        {
            ["stand"] = Clip(true, 0, 0),
            ["wave"] = Clip(false, 0, 1),
            ["movecombat"] = Clip(true, 4, 4),
            ["empty"] = null,
        };
        var body = new SceneObject("body");
        hand = new SceneObject("hand", body);
        hand.Add<BoneNode>();
        animator = body.Add<Animator>();
        animator.Skeleton = skeleton;
        animator.Controller = new AnimatorController(states);
        // The bone node was added before the body had an animator and a skeleton, so the object is
        // switched off and on to activate it again now that both are there.
        hand.SetActive(false);
        hand.SetActive(true);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The fade lasts 0.2 seconds, so three frames of 0.05 leave it running and the fourth ends it.
    /// The new state's clock starts at 0.5 and runs during the fade: 0.5 + 4 * 0.05 = 0.7. At 1.7
    /// the clip of one second is over, and the hand stays at its last height.
    /// </summary>
    [GameFact]
    public void The_old_state_stays_current_until_the_fade_is_over()
    {
        animator.CrossFade("stand", 0);
        Assert.Equal("", animator.Current.Name);
        world.Frames(2, Frame);
        animator.CrossFade("wave", 0.2f, 0.5f);
        world.Frames(3, Frame);
        Assert.Equal(("stand", true), (animator.Current.Name, animator.IsFading));

        world.Frames(1, Frame);
        Assert.Equal("wave", animator.Current.Name);
        Assert.Equal(0.7f, animator.Current.Time, 3);
        world.Frames(20, Frame);
        Assert.Equal(1.7f, animator.Current.Time, 3);
        Assert.Equal(2, hand.Transform.LocalPosition.Y, 3);
    }

    /// <summary>
    /// Offsets are added to the hand's rest height of 1. At speed 2, five frames count as 0.5
    /// seconds, which takes 1.25 to 1.75.
    /// </summary>
    [GameFact]
    public void Speed_and_manual_steps_move_the_bones_and_what_hangs_on_them()
    {
        animator.CrossFade("wave", 0);
        animator.Advance(0.25f);
        Assert.Equal(1.25f, hand.Transform.LocalPosition.Y, 3);
        animator.Speed = 0;
        world.Frames(5, Frame);
        Assert.Equal(1.25f, hand.Transform.LocalPosition.Y, 3);
        animator.Speed = 2;
        world.Frames(5, Frame);
        Assert.Equal(1.75f, hand.Transform.LocalPosition.Y, 3);
    }

    [GameFact]
    public void Legs_walk_while_the_hands_go_on()
    {
        animator.CrossFade("wave", 0);
        animator.Advance(0.5f);
        animator.SetLayerWeight(1, 1);
        // No time passes, but the pose is worked out anew with the layer's weight. The leg lies
        // below UpperFrom and takes 4 from "movecombat", while the hand keeps the 0.5 of "wave".
        animator.Advance(0);
        var table = world.World.Get<ClipTable>();
        Assert.Equal(4, table.Read(animator.Pose, 1).Translation.Y, 3);
        Assert.Equal(0.5f, table.Read(animator.Pose, 2).Translation.Y, 3);
    }

    [GameFact]
    public void States_without_a_clip_rest_and_unknown_ones_change_nothing()
    {
        animator.CrossFade("empty", 0);
        world.Frames(2, Frame);
        animator.CrossFade("fly", 0);
        world.Frames(2, Frame);
        world.Expect("\"body\" can't be animated as \"fly\"");
        Assert.Equal("empty", animator.Current.Name);
        Assert.Equal(1, hand.Transform.LocalPosition.Y, 3);
    }

    [GameFact]
    public void A_body_plays_clips_of_its_own_by_the_names_of_states()
    {
        var overrides = new AnimatorOverrides(animator.Controller!);
        overrides.Set("stand", Clip(true, 0, 3));
        Assert.Equal(3, overrides.Find("stand")!.Poses[^1].Offset.Y);
        Assert.Equal(0, animator.Controller!.Find("stand")!.Poses[^1].Offset.Y);
        Assert.NotNull(overrides.Find("wave"));
    }

    [GameFact]
    public void Clothes_find_the_bones_of_the_body_by_name()
    {
        var glove = new SceneObject("glove", animator.Object).Add<SkinnedRenderer>();
        // The low byte is an index into the mesh's own bone list, here 1 for "hand". Follow turns
        // it into the skeleton's index 2 and keeps the 7 above it.
        glove.Mesh = new Mesh([new Vertex(default, Vector3.UnitY, 0, 1 | 7 << 8)], ["leg", "hand"]);
        glove.Follow(animator);
        Assert.Equal((2, 7u), (glove.Mesh.Vertices[0].Bone, glove.Mesh.Vertices[0].Surface >> 8));
        animator.CrossFade("wave", 0);
        world.Frames(3, Frame);
        Assert.Equal(animator.Pose, glove.Pose);
    }

    [GameFact]
    public void Without_a_skeleton_the_children_move_from_where_they_rest()
    {
        var page = new SceneObject("hand", new SceneObject("book"));
        page.Transform.LocalPosition = Vector3.UnitX;
        var book = page.Parent!.Add<Animator>();
        book.Controller = animator.Controller;
        book.CrossFade("wave", 0);
        // The steps add up to 0.75. Adding each offset to the last place instead of the rest would
        // give 1.
        book.Advance(0.25f);
        book.Advance(0.5f);
        Assert.Equal(0, Vector3.Distance(new Vector3(1, 0.75f, 0), page.Transform.LocalPosition), 3);
    }

    [GameFact]
    public void A_hundred_bodies_move_without_making_garbage()
    {
        for (var i = 0; i < 100; i++)
            Copier.Instantiate(animator.Object).Get<Animator>()!.CrossFade("stand", 0);
        world.Frames(10, Frame);
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Frames(10, Frame);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>
    /// A clip of a second that lifts the leg and the hand from 0 to the given heights, or holds them there when it loops.
    /// </summary>
    static AnimationClip Clip(bool loops, float leg, float hand)
    {
        // Eleven frames, both ends included, with leg and hand side by side: frame 3 is at 6 and
        // 7.
        var poses = new BonePose[11 * 2];
        for (var frame = 0; frame <= 10; frame++)
        {
            var part = loops ? 1 : frame / 10f;
            poses[frame * 2] = new BonePose(Quaternion.Identity, new Vector3(0, leg * part, 0));
            poses[frame * 2 + 1] = new BonePose(Quaternion.Identity, new Vector3(0, hand * part, 0));
        }

        return new AnimationClip(["leg", "hand"], poses, 1, loops);
    }
}
