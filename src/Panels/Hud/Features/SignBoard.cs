using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// The signs of the features, which one button lets down in a column. They go up again as soon as the player turns to anything else, also to one of
/// them, and wait beyond the edge of the screen, where their keys still work.
/// </summary>
[Element("SignBoard")]
public sealed class SignBoard : Component
{
    const float Step = 42, GroupGap = 8, UnfoldTime = 0.15f;

    /// <summary>How far the column moves, which is more than it can be long.</summary>
    const float Travel = 600;

    /// <summary>Metres after which the player walks on rather than reads.</summary>
    const float Stride = 0.7f;

    /// <summary>The dot of what the player has looked into since it lit up.</summary>
    static readonly Color faded = new(0.55f, 0.6f, 0.55f, 0.35f);

    SceneObject[][] groups = [];

    /// <summary>The dot of each sign.</summary>
    (SceneObject Sign, Sprite Dot)[] dots = [];
    SceneObject? pointedAt;
    Vector3 openedAt;

    /// <summary>The player asked for the board as he walked, and goes on walking.</summary>
    bool isOnWay;

    /// <summary>0 for folded, 1 for wholly on the screen.</summary>
    float unfolded;

    public Button? Opener { get; set; }

    /// <summary>Says that one of the signs is worth a look.</summary>
    public Widget? News { get; set; }

    /// <summary>The place of the first sign. The others follow away from the button.</summary>
    public SceneObject? First { get; set; }

    /// <summary>The place of a sign that is the only one. It needs no board.</summary>
    public SceneObject? Alone { get; set; }

    /// <summary>Says below the first group from which level the last signs come, until the first of them does.</summary>
    public Widget? Later { get; set; }

    public bool IsOpen { get; private set; }

    [field: ThreadStatic] static List<SignBoard> Shown => field ??= [];

    static HashSet<string> Seen => NetData.Instance.SeenSigns ??= [];

    static HashSet<string> Visited => NetData.Instance.VisitedSigns ??= [];

    static Vector3 Here => SceneUnitContainer.MainPlayer?.Position ?? default;

    static bool IsWalking => SceneUnitContainer.MainPlayer is MainPlayerComponent { IsMoving: true } or MainPlayerComponent { PathFinding: true };

    /// <summary>The board on which an object hangs, or null.</summary>
    public static SignBoard? Of(SceneObject item) => Shown.Find(board => board.Holds(item));

    /// <summary>Gives the board its signs by their paths, with a gap between two groups. They stay below their own parents.</summary>
    public void Hang(SceneObject root, params string[][] paths)
    {
        groups = [.. paths.Select(group => group.Select(root.Find).OfType<SceneObject>().ToArray())];
        Opener!.Clicked = Toggle;
        foreach (var sign in groups.SelectMany(group => group))
        {
            // The board may be hidden as soon as the sign has done its work.
            var button = sign.Get<Button>()!;
            Action leave = () => Visited.Add(sign.Name);
            button.Clicked = leave + button.Clicked;
        }

        dots = [.. groups.SelectMany(group => group).Select(sign => (sign, sign.Find<Sprite>("RedSign")))];
        Arrange();
    }

    /// <summary>Stays open while the guide's hand points at a sign, whose copy then stands in its place; null for none.</summary>
    public void PointAt(SceneObject? sign)
    {
        pointedAt = sign;
        Open(sign is not null);
    }

    /// <summary>Puts the signs in their places. Each has its own from the beginning, so that none moves when another comes.</summary>
    public void Arrange()
    {
        var isBoard = groups.SelectMany(static group => group).Count(IsThere) > 1;
        var way = First!.Transform.LocalPosition.Y < 0 ? -Vector3.UnitY : Vector3.UnitY;
        var place = isBoard ? First.Transform.LocalPosition - (1 - unfolded) * Travel * way : Alone!.Transform.LocalPosition;
        var placeOfLater = place;
        foreach (var group in groups)
        {
            foreach (var sign in group)
            {
                if (IsThere(sign))
                {
                    // The board's key opens a sign that needs no board.
                    if (sign.Get<HotKey>() is { } key && key.Key == Opener!.Object.Get<HotKey>()!.Key)
                        key.Enabled = !isBoard;
                    sign.Transform.Position = Transform.ToWorld(place);
                    if (group == groups[0])
                        placeOfLater = place + Step * way;
                }

                if (isBoard)
                    place += Step * way;
            }

            place += GroupGap * way;
        }

        Later?.Object.SetActive(isBoard && !NetGuideInfo.HasShown(NetGuideConst.ShopBtn));
        Later?.Transform.Position = Transform.ToWorld(placeOfLater);
        Opener!.Object.SetActive(isBoard);
    }

    protected override void OnShown() => Shown.Add(this);

    protected override void OnHidden()
    {
        Shown.Remove(this);
        Open(false);
    }

    protected override void OnFrame()
    {
        if (isOnWay)
        {
            isOnWay = IsWalking;
            openedAt = Here;
        }

        if (IsOpen && pointedAt is null && HasTurnedAway())
            Open(false);
        News!.Object.SetActive(HasNews());

        var step = Time.Delta / UnfoldTime;
        var next = Math.Clamp(IsOpen ? 1 : 0, unfolded - step, unfolded + step);
        if (next == unfolded)
            return;

        unfolded = next;
        Arrange();
    }

    void Toggle()
    {
        if (!IsOpen && Danger.IsHunted())
        {
            ShowTip("txt_board_waits");
            return;
        }

        Open(!IsOpen);
    }

    void Open(bool isOpen)
    {
        if (IsOpen == isOpen)
            return;

        IsOpen = isOpen;
        Voices.Current.Add(Voice.Signs, isOpen ? 1 : -1);
        openedAt = Here;
        isOnWay = isOpen && IsWalking;
        Opener!.Object.Get<BackKey>()?.Enabled = isOpen;
    }

    bool HasTurnedAway() => (Here - openedAt).Length() > Stride || Danger.IsHunted() || BackKeys.Current.IsScreenTaken
        || (Pointer.Current.CurrentTouch is { IsOver: false } touch && !IsOwn(touch.Pressed));

    bool IsOwn(SceneObject? pressed) => pressed is not null && (pressed == Opener!.Object || Holds(pressed));

    /// <summary>A sign has lit up since the player last looked at the board. What does so while he looks is no news either.</summary>
    bool HasNews()
    {
        var hasNews = false;
        foreach (var (sign, dot) in dots)
        {
            if (!IsThere(sign))
                continue;

            hasNews |= dot.Object.ActiveSelf && !IsOpen && !Seen.Contains(sign.Name);
            Note(sign.Name, dot);
        }

        return hasNews;
    }

    void Note(string name, Sprite dot)
    {
        if (!dot.Object.ActiveSelf)
        {
            if (NetData.Instance.KnownNews?.ContainsKey(name) == true)
                return;

            Seen.Remove(name);
            Visited.Remove(name);
            return;
        }

        if (IsOpen)
            Seen.Add(name);
        dot.Color = Visited.Contains(name) ? faded : Color.White;
    }

    bool Holds(SceneObject item)
    {
        foreach (var group in groups)
        {
            foreach (var sign in group)
            {
                if (item == sign || item.IsBelow(sign))
                    return true;
            }
        }

        return false;
    }

    bool IsThere(SceneObject sign) => sign == pointedAt || (sign.ActiveSelf && sign.Parent is { ActiveSelf: true });
}
