namespace Zell.GameData;

/// <summary>Knows what the player will soon have a use for.</summary>
public static class Plans
{
    static IEnumerable<NetHomeBuildFill> InPieces => NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildFill>() ?? [];

    /// <summary>
    /// All that goes into what his diary asks for, what stands at home in pieces and the next larger bag: the planks, and the logs that they are
    /// sawn from.
    /// </summary>
    public static HashSet<int> FindMaterials()
    {
        var bag = NetData.Instance.MainPlayerData is { } player ? LargerBag.FindBlueprint(player) : null;
        var materials = new HashSet<int>();
        var left = new Stack<int>(DiaryNeeds.ChapterThings.Concat(InPieces.SelectMany(ListLacking)));
        if (bag is not null)
            left.Push(bag.iItemID);
        while (left.TryPop(out var thing))
        {
            if (!materials.Add(thing))
                continue;

            foreach (var part in NextStep.PartsOf(thing))
                left.Push(part);
        }

        return materials;
    }

    static IEnumerable<int> ListLacking(NetHomeBuildFill pieces) => pieces.FillRecipe is { } recipe
        ? recipe.NeedItems.Keys.Where(id => recipe.GetFillItemNumber(id) < recipe.GetNeedItemCount(id))
        : [];
}
