using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about the home or a place where one gathers: what is found there, how much of it, and how dangerous it is.</summary>
public sealed class NormalMapInfoCtrl(SceneObject uiRoot) : BaseMapInfoCtrl(uiRoot, PathDef.MainCity.MapInfo)
{
    const int MostIcons = 3;
    const float Scarce = 0.5f;

    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        if (mapData.iMapType != MapTypes.HomeMap)
            mInfoTran.Find<Label>("NoProducts").Text = "txt_map_nothing_yours";
        var isChanged = Successors.HaveCome(TableSet.Current, mapData.iMapID, NetData.Instance.MainPlayerData?.Level ?? 0);
        mInfoTran.Find<Label>("MapDesc").Text = isChanged ? $"txt_since_{mapData.iMapID}" : mapData.sDesc;
        DisplayMapProduct(mapData.sProductDesc);
        ShowWhatIsMissing(mapData);
        mInfoTran.Find("Warning")?.SetActive(mapData.iDiffculty > 0);
        MapDanger.ShowMarks(mInfoTran, mapData, mark => $"Warning/Difficulty/Diffculty_{mark}");
    }

    /// <param name="productInfo">Products and their abundance, such as "1:3;4:2".</param>
    public void DisplayMapProduct(string productInfo)
    {
        mInfoTran.Find("NoProducts")?.SetActive(productInfo.Length == 0);
        if (productInfo.Length == 0)
            return;

        var grid = mInfoTran.Find<Grid>("ProductGrid");
        foreach (var entry in productInfo.Split(';'))
        {
            var cell = UIUtiliy.Make(PathDef.MainCity.MapInfoProduct, grid.Object);
            if (entry.Split(':') is not [var id, var amount])
                continue;

            if (!int.TryParse(id, out var productId) || !int.TryParse(amount, out var abundance))
                MyLog.LogError($"二级地图上的关卡产出解析错误 ： {productInfo}");
            else if (productId >= 1 && LocalData.Instance.MapProduct.TryGetValue(productId, out var product))
                Fill(cell, product, abundance);
        }

        grid.Reposition();
    }

    /// <summary>The player has taken all there was of something.</summary>
    void ShowWhatIsMissing(CSVMapConfig map)
    {
        var seconds = NetData.Instance.RandomMap?.GetMapRefreshTime(map.iMapID) ?? 0;
        var isMissing = seconds > 0 && map.sProductDesc.Length > 0;
        mInfoTran.Find<Label>("Later").Text =
            isMissing ? LocalData.Instance.Format("txt_map_some_later", Tools.FormatDayTime(seconds)) : "";
    }

    static void Fill(SceneObject cell, CSVMapProduct product, int abundance)
    {
        cell.Find<Label>("ProductName").Text = product.sProductName;
        if (MapPanelCtrl.miniMapManager is not { } icons
            || icons.GetSpriteFromName(Path.GetFileName(product.sIconPath), out var size) is not { } picture)
            return;

        for (var i = 1; i <= MostIcons; i++)
        {
            var icon = cell.Find<Sprite>($"ProductIcon{i}");
            icon.Picture = picture;
            icon.Size = size;
            icon.Alpha = i <= abundance ? 1 : Scarce;
        }
    }
}
