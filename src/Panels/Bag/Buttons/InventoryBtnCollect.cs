using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Lets the server put a storage box in order, or both of the player's bags.</summary>
public sealed class InventoryBtnCollect(SceneObject root, long inMapSrl, InventoryTypes boxType)
    : BoxButton(root.Find("BtnCollect")!, inMapSrl, boxType)
{
    protected override void OnBtnClick()
    {
        if (_BoxType is not (InventoryTypes.BuildBox or InventoryTypes.CharacterPocket))
            return;

        Server?.PBBagArrangeRequest(new() { inventoryType = (int)_BoxType, resId = _InMapSrl });
        if (_BoxType == InventoryTypes.CharacterPocket)
            Server?.PBBagArrangeRequest(new() { inventoryType = (int)InventoryTypes.CharacterExtraBag, resId = _InMapSrl });
        StartWait();
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }
}
