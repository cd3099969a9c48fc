using System.Globalization;
using CSV;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// Shows an item that isn't to be moved, such as a reward or a cost, and tells about it under the mouse and on a click. It needs an object
/// like "Common/Item": a sprite "ItemIcon" and, for counts, a label "ItemNumber".
/// </summary>
public class ItemCell
{
    public const string Template = "Common/Item";

    readonly Sprite icon;
    readonly Label? number;

    public ItemCell(SceneObject root, string iconPath = "ItemIcon", string numberPath = "ItemNumber")
    {
        Root = root;
        icon = root.Find<Sprite>(iconPath);
        number = root.Find(numberPath)?.Get<Label>();
        if (root.Get<Button>() is not { } button)
            return;

        button.Clicked = () => ItemTip.Show(Root, Row, autoHide: true, tellsUse: !IsCost);
        button.PointedAt = isOver => ItemTip.Show(Root, isOver ? Row : null, tellsUse: !IsCost);
    }

    public SceneObject Root { get; }

    /// <summary>Null while the cell is empty.</summary>
    public CSVItemAll? Row { get; private set; }

    /// <summary>The player looks at what takes this item, and needn't read what else does.</summary>
    public bool IsCost { get; init; }

    /// <summary>A new cell, for instance in a grid.</summary>
    public static ItemCell Make(SceneObject parent) => new(UIUtiliy.Make(Template, parent));

    /// <summary>"3/5", with the first number red while it isn't enough.</summary>
    public static string NeedText(long have, long need) =>
        string.Create(CultureInfo.InvariantCulture, $"[{(have >= need ? "ffffff" : "ff0000")}]{have}[-]/{need}");

    /// <summary>A single piece has no number.</summary>
    public static string CountText(long count) => count > 1 ? count.ToString(CultureInfo.InvariantCulture) : "";

    /// <summary>An item that the tables don't know leaves the cell empty.</summary>
    public void Show(int itemId, long count = 1) => Show(itemId, CountText(count));

    /// <summary>Shows a cost beside what the player has.</summary>
    public void ShowNeed(int itemId, long have, long need) => Show(itemId, NeedText(have, need));

    public void Show(int itemId, string count)
    {
        Row = LocalData.Instance.ItemAll.GetValueOrDefault(itemId);
        icon.Image = Row?.sIconPath ?? "";
        number?.Text = Row is null ? "" : count;
    }

    public void Clear() => Show(0, "");
}
