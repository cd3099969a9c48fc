using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot of a chest, or of what somebody has left lying on the map.</summary>
public class MapBoxItemController : ItemController
{
    /// <summary>The serial of the box.</summary>
    public long InMapSrl { get; set; }

    public override ItemPlace Place => new(InventoryTypes.MapBox, Box: InMapSrl);

    internal override NetInvenBox? Box => NetData.Instance.FarmMapResource?.GetFarmInMapBox(InMapSrl);

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnMapBoxItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
    }

    public override void DoubleClickEquipItem() => SendToBags(Place);
}
