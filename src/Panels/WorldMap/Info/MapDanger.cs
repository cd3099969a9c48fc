using CSV;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>What all pop-ups about dangerous places show: the description, the marks of danger and a row of loot.</summary>
static class MapDanger
{
    const int MostMarks = 3;

    /// <param name="info">What holds the widgets.</param>
    /// <param name="map">The place.</param>
    /// <param name="markPath">The path of a mark, counted from 0.</param>
    public static void Show(SceneObject info, CSVMapConfig map, Func<int, string> markPath)
    {
        info.Find<Label>("MapDesc").Text = map.sDesc;
        ShowMarks(info, map, markPath);
        CreatProductionList(info, map);
    }

    /// <inheritdoc cref="Show"/>
    public static void ShowMarks(SceneObject info, CSVMapConfig map, Func<int, string> markPath)
    {
        for (var i = 0; i < MostMarks; i++)
            info.Find<Sprite>(markPath(i)).Object.SetActive(i < map.iDiffculty);
    }

    static void CreatProductionList(SceneObject info, CSVMapConfig map)
    {
        var table = info.Find<Table>("ScrollView/Table");
        foreach (var entry in map.sProductionIds.Split(';'))
        {
            if (int.TryParse(entry, out var itemId) && LocalData.Instance.ItemAll.TryGetValue(itemId, out var item))
                new MapProductionItemCtrl(table.Object).Init(item);
        }

        table.Reposition();
        info.Find<ScrollView>("ScrollView").ResetPosition();
    }
}
