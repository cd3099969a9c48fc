namespace Engine;

/// <summary>
/// Moves a body through the states of its controller. Everything skinned below it takes its pose; without a skeleton its children move.
/// </summary>
[Element("Animator")]
public sealed class Animator : Component
{
    const int LayerCount = 3;

    [NotCopied] readonly Dictionary<string, float> floats = [];
    [NotCopied] readonly float[] weights = new float[LayerCount];
    [NotCopied] readonly List<BoneNode> nodes = [];
    [NotCopied] readonly List<SkinnedRenderer> parts = [];
    [NotCopied] AnimatorState current = AnimatorState.None;
    [NotCopied] AnimatorState next = AnimatorState.None;
    [NotCopied] AnimatorState moving = AnimatorState.None;
    [NotCopied] bool isFading;
    [NotCopied] float fadeLength;
    [NotCopied] float faded;
    [NotCopied] float held;
    [NotCopied] float owed;
    [NotCopied] PoseRows pose;

    /// <summary>The frame in which the body was last shown. Its parts may have been drawn before that, as another's.</summary>
    [NotCopied] int shownIn;
    [NotCopied] ChildPoser? children;

    public Skeleton? Skeleton { get; set; }

    public AnimatorController? Controller { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Moves the things that hang on the bones also while no camera sees the body.</summary>
    public bool AnimatesUnseen { get; set; }

    /// <summary>The state that plays. While it fades into another one it is still the old one.</summary>
    public AnimatorState Current => current;

    public bool IsFading => isFading;

    public PoseRows Pose => pose;

    /// <summary>Fades into another state, or changes to it in the next frame when the fade has no length.</summary>
    /// <param name="state">The name of the state; one that the controller lacks changes nothing.</param>
    /// <param name="length">How long the fade takes, as a part of the present state's length.</param>
    /// <param name="start">How far into its clip the new state begins.</param>
    public void CrossFade(string state, float length, float start = 0)
    {
        if (Controller.Missing() || !Controller.States.ContainsKey(state))
        {
            Log.Warning($"\"{Name}\" can't be animated as \"{state}\"");
            return;
        }

        if (isFading && faded > 0.5f)
            current = next;
        next = new AnimatorState(state, Controller.Find(state), start);
        isFading = true;
        faded = 0;
        fadeLength = current.Name.Length == 0 ? 0 : length * current.Length;
    }

    /// <summary>
    /// How much a layer above the first shows. Both let the legs walk while the upper body does what the first layer says.
    /// </summary>
    public void SetLayerWeight(int layer, float weight) => weights[layer] = Math.Clamp(weight, 0, 1);

    /// <summary>Sets a parameter: "BlendX" and "BlendY" say where the legs walk as seen from the body.</summary>
    public void SetFloat(string name, float value) => floats[name] = value;

    public float GetFloat(string name) => floats.GetValueOrDefault(name);

    /// <summary>Stands still for a moment, as at a hit, and then makes up for it.</summary>
    public void Hold(float seconds) => held = MathF.Max(held, seconds);

    /// <summary>Moves the body on by seconds of its own time, at once.</summary>
    public void Advance(float seconds)
    {
        seconds *= Speed;
        if (held > 0)
        {
            var still = MathF.Min(held, seconds);
            held = held - still;
            owed = owed + still;
            seconds = seconds - still;
        }
        else if (owed > 0)
        {
            var more = MathF.Min(owed, seconds);
            owed = owed - more;
            seconds = seconds + more;
        }

        current = current.After(seconds);
        if (isFading)
            Fade(seconds);

        if (Skeleton.Missing())
        {
            children ??= new ChildPoser(Object);
            children.Pose(isFading && faded > 0.5f ? next : current);
            return;
        }

        pose = FindPose(World.Current.Get<ClipTable>(), Skeleton, seconds);
        for (var i = 0; i < nodes.Count && (AnimatesUnseen || IsSeen()); i++)
            nodes[i].Follow(pose, Skeleton);
    }

    internal void Add(BoneNode node) => nodes.Add(node);

    internal void Remove(BoneNode node) => nodes.Remove(node);

    internal void Add(SkinnedRenderer part) => parts.Add(part);

    internal void Remove(SkinnedRenderer part) => parts.Remove(part);

    protected override void OnShown()
    {
        shownIn = World.Current.Clock.FrameCount;
        World.Current.Get<AnimatorList>().Add(this);
    }

    /// <summary>A body that is shown again begins anew.</summary>
    protected override void OnHidden()
    {
        World.Current.Get<AnimatorList>().Remove(this);
        current = next = AnimatorState.None;
        isFading = false;
    }

    void Fade(float seconds)
    {
        next = next.After(seconds);
        faded = fadeLength > 0 ? faded + seconds / fadeLength : 1;
        if (faded < 1)
            return;

        current = next;
        isFading = false;
    }

    PoseRows FindPose(ClipTable table, Skeleton skeleton, float seconds)
    {
        var row = current.RowIn(table, skeleton);
        var nextRow = isFading ? next.RowIn(table, skeleton) : row;
        var walk = MathF.Max(weights[1], weights[2]);
        if (walk <= 0 || Controller?.Find(Controller.MoveState) is not { } clip)
            return new PoseRows(row, nextRow, isFading ? faded : 0, 0, 0, 0);

        var isBackwards = GetFloat("BlendY") < -0.1f;
        moving = (moving with { Clip = clip }).After(isBackwards ? -seconds : seconds);
        var main = isFading && faded > 0.5f ? nextRow : row;
        return new PoseRows(main, moving.RowIn(table, skeleton), walk, main, 1, Math.Min(skeleton.UpperFrom, ClipTable.MostBones));
    }

    /// <summary>False when cameras draw the body's parts but none of them did lately.</summary>
    bool IsSeen()
    {
        var wasDrawn = false;
        foreach (var part in parts)
        {
            if (part.IsVisible)
                return true;

            wasDrawn |= part.LastSeen >= shownIn;
        }

        return !wasDrawn;
    }
}
