using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>A button that acts on the item which was clicked last.</summary>
public abstract class SelectionButton : INUICtrlMsg
{
    /// <summary>Null while the button has nothing to act on.</summary>
    protected Selection? Chosen { get; private set; }

    protected static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    protected static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is Code.OnFuelItemClick or Code.OnProductItemClick or Code.OnNeedItemClick or Code.OnInventoryBtnReset)
        {
            ResetBtnState();
        }
        else if (msg.Data is UIItemClickData click && Locate(msg.Code, click) is var (kind, item))
        {
            Chosen = item is null ? null : new Selection(item, kind, click);
            if (Chosen is null || !CheckBtnState(Chosen))
                ResetBtnState();
        }
    }

    public void OnUpdate()
    {
    }

    public void ResetBtnState()
    {
        Chosen = null;
        ShowGrey();
    }

    /// <summary>Shows the button ready for an item; false when it can do nothing with it.</summary>
    protected abstract bool CheckBtnState(Selection chosen);

    protected abstract void ShowGrey();

    /// <summary>Null for a message that is no click on a slot.</summary>
    static (InventoryTypes Kind, NetItem? Item)? Locate(Code code, UIItemClickData click)
    {
        var state = NetData.Instance;
        var srl = click.ItemSrl;
        var box = click.InMapSrl;
        var bags = Player?.Inventory;
        return code switch
        {
            Code.OnPocketItemClick => (InventoryTypes.CharacterPocket, bags?.GetPocketItem<NetItem>(srl)),
            Code.OnExtraBagItemClick => (InventoryTypes.CharacterExtraBag, bags?.GetExtraBagItem<NetItem>(srl)),
            Code.OnHeroItemClick => (InventoryTypes.HeroItem, bags?.GetHeroItem<NetItem>(srl)),
            Code.OnEquipItemClick => (InventoryTypes.CharacterEquip, Player?.GetWearItem(srl) as NetItem),
            Code.OnMapBoxItemClick => (InventoryTypes.MapBox, state.FarmMapResource?.GetFarmInMapBox(box)?.GetItem<NetItem>(srl)),
            Code.OnBuildBoxItemClick => (BuildBoxController.Kind, Buildings.Find<NetHomeBuildBox>(box)?.ItemBox.GetItem<NetItem>(srl)),
            Code.OnBuildDrievnItemClick => (
                Buildings.Find<NetHomeBuildBike>(box) is null ? InventoryTypes.Car : InventoryTypes.Bike,
                Buildings.Find<NetHomeBuildDriven>(box)?.ItemBox.GetItem<NetItem>(srl)),
            Code.OnChariotBagItemClick => (InventoryTypes.ChariotBag, NetGarageData.Own?.GetCurChariotBag()?.GetItem<NetItem>(srl)),
            _ => null,
        };
    }

    /// <summary>An item, the kind of container in which it lies, and the click that chose it.</summary>
    protected sealed record Selection(NetItem Item, InventoryTypes Kind, UIItemClickData Click)
    {
        /// <summary>The container as requests name it: the belt is one of its own.</summary>
        public int Container => (int)(Click.EquipPos == WornAt.Supply ? InventoryTypes.EquipSupplyBag : Kind);

        public bool IsInBags => Kind is InventoryTypes.CharacterPocket or InventoryTypes.CharacterExtraBag;
    }
}
