/*
 * Builds one cell for each supply box the client already knows, asks the server for fresh box
 * data, then hands messages and frame updates on to the cells. The cells come from the
 * constructor, or from a refresh message that finds the list still empty; other refreshes redraw
 * them in place.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab with the supply boxes.</summary>
public sealed class StoreDepotBoxController : IStoreContent
{
    readonly SceneObject nUIRoot;
    readonly SceneObject myRoot;
    readonly List<StoreDepotItemController> mlItems = [];

    public StoreDepotBoxController(SceneObject uiRoot, SceneObject parent)
    {
        nUIRoot = uiRoot;
        myRoot = UIUtiliy.Make(PathDef.Store.StoreDepotWidget, parent);
        MakeCells();
        NetworkManager.Instance.MapProxy?.RefreshShopSupplyBoxInfoRequest(new());
    }

    public string Remark => "txt_store_remark_boxes";

    public void ProcessMsg(UIMsg msg)
    {
        // Cells are added only while there are none, so repeated refreshes can't show a box twice.
        if (msg.Code == UIMsg.MsgCode.RefreshSupplyBox && mlItems.Count == 0)
            MakeCells();
        else if (msg.Code == UIMsg.MsgCode.RefreshSupplyBox)
            mlItems.ForEach(box => box.ResetContent());
        else if (msg is { Code: UIMsg.MsgCode.OpenSupplyBoxSuccess, Data: OpenSupplyBoxResponse opened })
            mlItems.Find(box => box.BoxId == opened.supplyBoxId)?.OnOpenSupplyBoxSuccess(opened.itemIndex);
    }

    public void OnUpdate()
    {
        foreach (var box in mlItems)
            box.OnUpdate();
    }

    public void CloseSelf() => myRoot.Destroy();

    void MakeCells()
    {
        var mTable = myRoot.Find<Table>("ScrollView/Table");
        // Without box data the loop adds nothing, and the empty list makes ProcessMsg try again.
        foreach (var box in NetData.Instance.SuplyBox?.lBox ?? [])
            mlItems.Add(new(nUIRoot, mTable.Object, box));
        mTable.Reposition();
        myRoot.Find<ScrollView>("ScrollView").ResetPosition();
    }
}
