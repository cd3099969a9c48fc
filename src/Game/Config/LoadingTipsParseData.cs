/*
 * Turns a row of the tips table into a tip that is ready to show. The constructor parses the level
 * condition, copies the row's own values and, only if an icon is wanted, looks up the item for
 * title and icon path. LocalData.GetLoadingTipsByLv then picks among the tips whose IsFor accepts
 * the player's level.
 */
using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A tip of the loading screen, with the item it shows and the player levels it is for.</summary>
public sealed class LoadingTipsParseData
{
    public const int ShowIconState_0 = 0;
    public const int ShowIconState_1 = 1;

    readonly LevelWindow levels;

    public LoadingTipsParseData(CSVLoadingTips data)
    {
        levels = LevelWindow.Parse(data.sLevelCondition, "CSVLoadingTips", data.iID);
        ItemId = data.iItemId;
        ContentDes = data.sDesc;
        // Only 1 asks for the icon; any other number leaves title and path empty.
        ShowIcon = data.iIsShow == ShowIconState_1;
        if (ShowIcon)
            ReadItem();
    }

    public int MinLv => levels.Min;

    public int MaxLv => levels.Max;

    public int ItemId { get; set; }

    public string ContentTitle { get; set; } = "";

    public string ContentDes { get; set; }

    public string IocnPath { get; set; } = "";

    public bool ShowIcon { get; set; }

    public bool IsFor(int level) => levels.Holds(level);

    void ReadItem()
    {
        // Reads ItemId, so the constructor sets that first. The item must be in ItemAll by now, as
        // the lookup isn't repeated; on a miss ShowIcon stays true with an empty path.
        if (!LocalData.Instance.ItemAll.TryGetValue(ItemId, out var item))
        {
            MyLog.LogError($"LocalData.Instance.ItemAll is null or data.iItemId  no exist  id : {ItemId}");
            return;
        }
        ContentTitle = item.sItemName;
        IocnPath = item.sIconPath;
    }
}
