using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>A button that acts on a whole container, and is grey while that is empty.</summary>
public abstract class BoxButton : INUICtrlMsg
{
    readonly Sprite _BtnBg;
    bool _IsEmpty;

    protected BoxButton(SceneObject button, long inMapSrl, InventoryTypes boxType)
    {
        _InMapSrl = inMapSrl;
        _BoxType = boxType;
        _BtnBg = button.GetOrAdd<Sprite>();
        button.GetOrAdd<Button>().Clicked = () =>
        {
            if (_IsEmpty)
                OnEmptyClick();
            else
                OnBtnClick();
        };
        CheckEmpty();
    }

    protected long _InMapSrl { get; }

    protected InventoryTypes _BoxType { get; }

    protected static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>Null for the player's own bags.</summary>
    protected NetInvenBox? Box => _BoxType switch
    {
        InventoryTypes.Car => Buildings.Find<NetHomeBuildDriven>(_InMapSrl)?.ItemBox,
        InventoryTypes.ChariotBag => Buildings.Find<NetGarageData>(_InMapSrl)?.GetCurChariotBag(),
        InventoryTypes.BuildBox or InventoryTypes.RobBuildBox => Buildings.Find<NetHomeBuildBox>(_InMapSrl)?.ItemBox,
        InventoryTypes.MapBox => NetData.Instance.FarmMapResource?.GetFarmInMapBox(_InMapSrl),
        _ => null,
    };

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.RefreshBoxBag or UIMsg.MsgCode.RefreshCarItem)
            CheckEmpty();
    }

    public void OnUpdate()
    {
    }

    public void CheckEmpty()
    {
        _IsEmpty = _BoxType != InventoryTypes.CharacterPocket && Box is not { Empty: false };
        _BtnBg.SetGrey(_IsEmpty);
    }

    protected abstract void OnBtnClick();

    protected virtual void OnEmptyClick()
    {
    }
}
