/*
 * Orders two objects by lifting the deeper one to the other's depth, then climbing both until they
 * share a parent, where sibling index or, for roots, scene order decides.
 */
namespace Engine;

/// <summary>Which of two objects comes later when the scene tree is read from the top: that one lies above the other.</summary>
static class TreeOrder
{
    public static int Compare(SceneObject a, SceneObject b)
    {
        if (a == b)
            return 0;

        int up = DepthOf(a), upB = DepthOf(b);
        SceneObject first = a, second = b;
        for (; up > upB; up--)
            first = first.Parent!;
        for (; upB > up; upB--)
            second = second.Parent!;
        // Meeting here means one is an ancestor of the other; the one not lifted is the ancestor
        // and comes first.
        if (first == second)
            return first == a ? -1 : 1;

        // Equal depths make both reach their roots together, so the climb ends there at the
        // latest, with both parents null.
        while (first.Parent != second.Parent)
        {
            first = first.Parent!;
            second = second.Parent!;
        }
        return first.Parent is null ? CompareRoots(first, second) : first.Index.CompareTo(second.Index);
    }

    static int CompareRoots(SceneObject a, SceneObject b)
    {
        if (a.Scene != b.Scene)
            return a.Scene == World.Current.Scenes.Kept ? 1 : -1;

        foreach (var root in a.Scene?.Roots ?? [])
        {
            if (root == a || root == b)
                return root == a ? -1 : 1;
        }

        return 0;
    }

    static int DepthOf(SceneObject item)
    {
        var depth = 0;
        for (var above = item.Parent; above is not null; above = above.Parent)
            depth++;
        return depth;
    }
}
