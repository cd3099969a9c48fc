using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>What the lists of servers, roles and regions do alike.</summary>
static class ListScroll
{
    const float SettleStrength = 6;

    /// <summary>The object of an entry: one that is there already, or a copy of the first.</summary>
    public static SceneObject Entry(SceneObject table, int index, SceneObject first)
    {
        var entry = index < table.ChildCount ? table[index] : new Template(first).Instantiate(table);
        entry.SetActive(true);
        return entry;
    }

    /// <summary>Brings a list to rest after a drag.</summary>
    public static void Settle(ScrollView view, Vector2 start)
    {
        if (view.CanMoveVertically)
            view.RestrictWithinBounds(false);
        else if (view.Effect == ScrollEffect.Spring)
            view.SpringTo(start, SettleStrength);
    }
}
