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
        var question = TextFormat.Fill(texts.GetString(Question()), name, AbsentHost());
        if (Player is { IsHome: true } && Stores.TellRoom() is { } room)
            question = $"{question}\n{room}";
        UIPopUpMessage.ShowMsgYesNo(_SceneRootTran, question, () => Delete(chosen));
    }

    /// <summary>It depends on who will have the thing.</summary>
    static string Question()
    {
        if (Player is { IsSyncMap: true } || UdpUnitWrapper.HasCompany)
            return "txt_lay_down_item";

        return AbsentHost() is null ? "txt_del_item" : "txt_leave_for_friend";
    }

    /// <summary>The name of the friend in whose home the player is; null elsewhere.</summary>
    static string? AbsentHost() => Player is { IsFriendHome: true, Friends: { } friends }
        ? friends.GetFriendProperty(NetData.Instance.HomeData?.OwnerId ?? 0)?.PlayerName
        : null;
}
