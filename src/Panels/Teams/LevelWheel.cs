using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A wheel of levels, of which the one in the middle counts.</summary>
sealed class LevelWheel
{
    public const int Lowest = 1;

    /// <summary>So near to the middle an entry is lit, and so near it is chosen.</summary>
    const float Lit = 15, Counts = 10;

    static readonly int[] levels = [Lowest, 20, 30, 40, 50, 60, 70, 80, 90, 100];

    readonly ScrollView view;
    readonly LimitedLvItemCtrl[] entries;

    /// <param name="view">What turns.</param>
    /// <param name="first">Which of its levels stands in the middle at first.</param>
    public LevelWheel(ScrollView view, int first = 0)
    {
        this.view = view;
        entries = InitBaseItemList(view.Object.Find<Table>("Table"));
        view.MoveRelative(new Vector2(0, -HeightOf(entries[first])));
    }

    /// <summary>Null between two entries.</summary>
    public int? Chosen => entries.LastOrDefault(entry => MathF.Abs(HeightOf(entry)) <= Counts)?.Lv;

    public void CalculateColor()
    {
        foreach (var entry in entries)
            entry.RestColor(MathF.Abs(HeightOf(entry)) <= Lit);
    }

    static LimitedLvItemCtrl[] InitBaseItemList(Table table)
    {
        var made = Array.ConvertAll(levels, level => new LimitedLvItemCtrl(table.Object, level));
        table.Reposition();
        return made;
    }

    float HeightOf(LimitedLvItemCtrl entry) => view.Transform.ToLocal(entry.Position).Y - CalculateCenterPos();

    float CalculateCenterPos() => (view.Panel.Low.Y + view.Panel.High.Y) / 2;
}

/// <summary>One level on a wheel.</summary>
public sealed class LimitedLvItemCtrl
{
    static readonly Color grey = new(0.5f, 0.5f, 0.5f, 1);

    readonly Label lvLabel;

    public LimitedLvItemCtrl(SceneObject parent, int lv)
    {
        lvLabel = UIUtiliy.Make(PathDef.TeamGroup.Lv, parent).Get<Label>()!;
        Lv = lv;
        lvLabel.Text = $"{lv}";
    }

    public int Lv { get; }

    public Vector3 Position => lvLabel.Transform.Position;

    public void RestColor(bool isCenter) => lvLabel.Color = isCenter ? Color.White : grey;
}
