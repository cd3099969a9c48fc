/*
 * Sets up its display once, in the constructor: the next level's row in the build table gives the
 * materials, and these decide which parts are visible and whether the upgrade button is grey. The
 * verdict is kept in mbUpgradable, so a click is answered by what was in stock when the menu
 * opened. The work itself is left to Edit, and the menu closes around that call.
 */
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The menu of a standing floor or wall: improve it, with what that takes, or pull it down.</summary>
public sealed class HomeInfraEditMenu : HomeBuildMenu
{
    readonly SceneObject _ParentTran;
    readonly int _BuildId;
    readonly bool mbUpgradable;

    public HomeInfraEditMenu(SceneObject parent, CSVHomeBuildModel model) : base(PathDef.HomePanelGroup.HomeEditInfraMenu, parent)
    {
        _ParentTran = parent;
        _BuildId = model.iBuildID;
        Bind("destroy", OnDestroyClicked);
        Bind("upgrade", OnUpgradeClicked);

        var next = Tables.HomeBuildModel.GetValueOrDefault(model.iNextLevel);
        var needs = HomeRules.ParseItems(next?.sNeedItem ?? "");
        myRoot.Find("upgrade")!.SetActive(next is not null);
        myRoot.Find("Plate")!.SetActive(next is not null);
        // ElementAtOrDefault gives (0, 0) where the recipe names fewer than two items, so both
        // rows can be filled without checking the length. Needs after the second have no row, yet
        // the check below counts them.
        ShowNeed(myRoot.Find("item1")!, needs.ElementAtOrDefault(0));
        ShowNeed(myRoot.Find("item2")!, needs.ElementAtOrDefault(1));
        // TrueForAll holds for an empty list, so the test of next keeps a building without a
        // further level from counting as upgradable.
        mbUpgradable = next is not null && needs.TrueForAll(need => NetData.Instance.HasInStock(need.Id, need.Count));
        myRoot.Find<Widget>("upgrade").SetGrey(!mbUpgradable);
    }

    static LocalData Tables => LocalData.Instance;

    static void ShowNeed(SceneObject row, (int Id, int Count) need)
    {
        var cell = new ItemCell(row, "icon", "count");
        var held = NetData.Instance.GetStockCount(need.Id);
        cell.Show(need.Id, TextFormat.Fill("{0}/{1}", held, need.Count));
        // With 3 held of 5 needed the label reads 3/5 in red; from 5 on it is white.
        row.Find<Label>("count").Color = held < need.Count ? new Color(1, 0, 0) : Color.White;
        row.Find<Label>("itemName").Text = cell.Row?.sItemName ?? "";
        row.SetActive(cell.Row is not null);
    }

    void OnUpgradeClicked()
    {
        // Material is checked first, so a player who lacks it and is at the maximum count as well
        // hears of the material alone.
        if (!mbUpgradable)
        {
            ShowTip("txt_build_levelup_no_material");
        }
        else if (Edit?.CheckBuildUpgradeMaxCount() == false)
        {
            ShowTip("txt_max_build_amount");
        }
        else
        {
            Edit?.UpgradeInfra();
            Close();
        }
    }

    /// <summary>Nobody is asked about what he loses nothing by.</summary>
    void OnDestroyClicked()
    {
        if (Edit?.CurFocus?.UnitProp is { BuildInfo.ComesBackWhole: true })
        {
            Close();
            Edit.DestroyInfra();
            return;
        }

        // The row is needed for the name in the question; without it nothing is asked or pulled
        // down and the menu stays open.
        if (!Tables.ItemAll.TryGetValue(_BuildId, out var item))
        {
            MyLog.LogError($"删除家园摆件的时候摆件id不存在={_BuildId}");
            return;
        }

        var name = Tables.LanguageParseData.GetStringFromNowLanguage(item.sItemName);
        UIPopUpMessage.ShowMsgYesNo(_ParentTran, TextFormat.Fill(Tables.GetString("txt_del_build_floor"), name), () =>
        {
            Close();
            Edit?.DestroyInfra();
        });
    }
}
