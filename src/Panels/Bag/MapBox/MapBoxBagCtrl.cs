using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>The slots of a box on the map.</summary>
public sealed class MapBoxBagCtrl(SceneObject root, SceneObject dragPanel, long inMapSrl) : BoxGrid<MapBoxItemController>(root)
{
    protected override NetInvenBox? Box => Map?.GetFarmInMapBox(inMapSrl);

    static NetFarmMapResource? Map => NetData.Instance.FarmMapResource;

    /// <summary>The player's late self can have more than there are cells. What is left of it moves up, where it is seen.</summary>
    public override NetItem? GetItem(int index) => Box is { } box && box.GetMaxCount() > Slots.Count
        ? box.Items.OrderBy(item => item.EquipLoc).ElementAtOrDefault(index)
        : base.GetItem(index);

    public void OpenSelf()
    {
        if (Map is not { } map)
            return;

        Title.Text = map.GetNpcPlayer(inMapSrl) is not null
            ? "txt_npcPlayer"
            : map.GetFarmResProperty<NetFarmResProperty>(inMapSrl)?.CollectData?.sCollectName
                ?? map.GetFarmResProperty<FarmNetMonsterProperty>(inMapSrl)?.Name ?? Title.Text;
        Build((slot, cell, index) =>
        {
            slot.InitItemCtrl(dragPanel, cell, index);
            slot.InMapSrl = inMapSrl;
        });
    }

    /// <summary>Nobody is invited to leave things with the dead, whose emptied pockets close at once.</summary>
    protected override void Refresh()
    {
        base.Refresh();
        Title.Object.Parent!.Find<Label>("Kept").Text = string.Join(
            '\n',
            (Box?.Items ?? []).Where(item => NCollectMsgMgr.IsKeptElsewhere(item.csvData))
                .Select(item => NCollectMsgMgr.Promise(item.csvData, item.ItemCount)));
        if (Box is ResBag)
            Title.Object.Parent!.Find("Hint")!.SetActive(false);
    }

    /// <summary>Tells the server the order of the items, if it doesn't know it.</summary>
    public void SendItemPosRequest()
    {
        if (Map?.IsItemIndexDirty(inMapSrl) == true && Map.CreateSequenceMapBoxRequest(inMapSrl) is { } request)
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(request);
    }
}
