using CSV;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab on which coupons buy gold.</summary>
public sealed class StoreRechargeController : IStoreContent
{
    const int EveryPlatform = 0;
    const int OurPlatform = 2;

    readonly SceneObject RechargeTr;
    readonly List<StoreRechargeCellController> rechargeCells = [];

    public StoreRechargeController(SceneObject uiRoot, SceneObject parent)
    {
        RechargeTr = UIUtiliy.Make(PathDef.Store.StoreRecharge, parent);
        var grid = RechargeTr.Find<Grid>("Grid");
        foreach (var row in TableSet.Current.CSVRecharge.Where(row => row.iPlatform is EveryPlatform or OurPlatform))
            rechargeCells.Add(new(uiRoot, grid.Object, row));
        grid.Reposition();
        ShowCoupons();
    }

    public string Remark => "txt_store_remark_gold";

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshStorePrice)
            rechargeCells.ForEach(cell => cell.RefreshPrice());
        else if (msg.Code == UIMsg.MsgCode.RefreshGoodsMessage)
            ShowCoupons();
    }

    public void OnUpdate()
    {
    }

    public void CloseSelf() => RechargeTr.Destroy();

    void ShowCoupons() => StoreCounter.ShowCoupons(RechargeTr.Find<Label>("Footer/Note"));
}
