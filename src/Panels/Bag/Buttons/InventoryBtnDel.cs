using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Throws the chosen item away, after asking. Nothing is thrown away during a raid.</summary>
public sealed class InventoryBtnDel : SelectionButton
{
    readonly Sprite _BtnBg;
    readonly SceneObject _SceneRootTran;

    public InventoryBtnDel(SceneObject root, SceneObject sceneRoot)
    {
        _SceneRootTran = sceneRoot;
        _BtnBg = root.Find<Sprite>("BagWidget/BtnDel");
        _BtnBg.Object.GetOrAdd<Button>().Clicked = OnBtnClick;
        _BtnBg.Object.SetActive(NetData.Instance.HomeData is not RobNetHomeLand);
        ResetBtnState();
    }

    protected override bool CheckBtnState(Selection chosen)
    {
        _BtnBg.SetGrey(false);
        return chosen.Kind != InventoryTypes.HeroItem
            && (chosen.Click.EquipPos != WornAt.ExtraBag || Player?.Inventory?.IsExtraBagEmpty() == true);
    }

    protected override void ShowGrey() => _BtnBg.SetGrey(true);

    static void Delete(Selection chosen)
    {
        if (chosen.Container != (int)InventoryTypes.CharacterEquip)
            Server?.ProtoDelItemRequest(
                new() { itemSrl = chosen.Item.ItemSrl, inventoryType = chosen.Container, resId = chosen.Click.InMapSrl });
        else if (Player?.IsWearing(chosen.Item.ItemSrl) == true)
            Server?.ProtoDelEquipRequest(new() { equipPos = chosen.Click.EquipPos });
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    /// <summary>The answer is about the item that the question names, whatever has been chosen since.</summary>
    void OnBtnClick()
    {
        if (Chosen is not { } chosen)
            return;

        var texts = LocalData.Instance;
        var name = texts.LanguageParseData.GetStringFromNowLanguage(chosen.Item.csvData.sItemName);
        var staysThere = NetData.Instance.MainPlayerData is { IsSyncMap: true } || UdpUnitWrapper.HasCompany;
        var question = staysThere ? "txt_lay_down_item" : "txt_del_item";
        UIPopUpMessage.ShowMsgYesNo(_SceneRootTran, TextFormat.Fill(texts.GetString(question), name), () => Delete(chosen));
    }
}
