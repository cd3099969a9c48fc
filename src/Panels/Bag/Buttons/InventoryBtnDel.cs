using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Throws the chosen item away, after asking, or gives it to the friend at the player's side. With none chosen the player picks several first, and is
/// asked once. Nothing is thrown away during a raid.
/// </summary>
public sealed class InventoryBtnDel : SelectionButton
{
    /// <summary>After so many that were thrown away one by one the player hears how it goes faster.</summary>
    const int Tiresome = 2;

    readonly Sprite _BtnBg;

    /// <summary>What the player gives away is for a friend, who is about.</summary>
    readonly bool isForFriend = Receiver is not null;
    readonly string sign;
    readonly SceneObject _SceneRootTran;
    readonly Func<IEnumerable<CarriedItemController>> slots;

    /// <summary>The next clicks on what the player carries pick it, or leave it out again.</summary>
    bool isPicking;
    int thrown;

    /// <param name="root">The panel.</param>
    /// <param name="sceneRoot">Where the question is shown.</param>
    /// <param name="slots">All that the player carries.</param>
    public InventoryBtnDel(SceneObject root, SceneObject sceneRoot, Func<IEnumerable<CarriedItemController>> slots)
    {
        _SceneRootTran = sceneRoot;
        this.slots = slots;
        _BtnBg = root.Find<Sprite>("BagWidget/BtnDel");
        var button = _BtnBg.Object.GetOrAdd<Button>();
        button.Clicked = OnBtnClick;
        button.Dropped = OnDropped;
        _BtnBg.Object.SetActive(NetData.Instance.HomeData is not RobNetHomeLand);
        _BtnBg.Image = isForFriend ? "btn" : "btnNo";
        sign = isForFriend ? "sign/gift" : "sign/trash-can";
        _BtnBg.Object.Find<Sprite>("Sign").Image = sign;
        ResetBtnState();
    }

    /// <summary>The friend who sees what the player lays down; null for nobody.</summary>
    static NetPawnProperty? Receiver => UdpUnitWrapper.FriendNear is { UnitSrl: var srl } friend
        && SceneUnitContainer.GetUnit(srl)?.Position.HorizonDistance(SceneUnitContainer.MainPlayer!.Position) <= LaidDownSign.Near ? friend : null;

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.GiveToFriend)
            BeginPicking();
        else if (!isPicking || msg.Code == UIMsg.MsgCode.OnEquipItemClick)
            base.ProcessMsg(msg);
        else if (msg is { Code: UIMsg.MsgCode.OnPocketItemClick or UIMsg.MsgCode.OnExtraBagItemClick, Data: UIItemClickData click })
            Pick(click.ItemSrl);

        // What is left of a meal stays chosen for the next bite, but not for the bin.
        if (msg.Code is UIMsg.MsgCode.UsePocketItemTips or UIMsg.MsgCode.UseExtraBagItemTips or UIMsg.MsgCode.UseEquipSupplyTips)
            ResetBtnState();
    }

    protected override bool CheckBtnState(Selection chosen)
    {
        _BtnBg.SetGrey(false);
        return chosen.Kind != InventoryTypes.HeroItem
            && (chosen.Click.EquipPos != WornAt.ExtraBag || Player?.Inventory?.IsExtraBagEmpty() == true);
    }

    protected override void ShowGrey() => _BtnBg.SetGrey(!isForFriend && !isPicking);

    static void Delete(Selection chosen)
    {
        if (chosen.Container != (int)InventoryTypes.CharacterEquip)
            Server?.ProtoDelItemRequest(
                new() { itemSrl = chosen.Item.ItemSrl, inventoryType = chosen.Container, resId = chosen.Click.InMapSrl });
        else if (Player?.IsWearing(chosen.Item.ItemSrl) == true)
            ThrowWorn(chosen);
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    static void ThrowWorn(Selection chosen)
    {
        chosen.Item.IsThrownAway = true;
        Server?.ProtoDelEquipRequest(new() { equipPos = chosen.Click.EquipPos });
    }

    /// <summary>The answer is about the item that the question names, whatever has been chosen since.</summary>
    void OnBtnClick()
    {
        if (isPicking)
            AskForPicked();
        else if (Chosen is not { } chosen)
            BeginPicking();
        else if (!IsKept(chosen.Item))
            Ask(NameOf(chosen.Item), () =>
            {
                Delete(chosen);
                if (++thrown == Tiresome)
                    ShowTip(isForFriend ? "txt_give_several" : "txt_del_several");
            });
    }

    /// <summary>Tells the player why he can't throw away what the story needs.</summary>
    static bool IsKept(NetItem? item)
    {
        if (!StoryItems.Contains(item?.csvData))
            return false;

        ShowTip("txt_del_story");
        return true;
    }

    /// <summary>The whole stack goes, so its name comes with the number.</summary>
    static string NameOf(NetItem item) => item.ItemCount > 1
        ? LocalData.Instance.ListItems([(item.csvData.iItemID, item.ItemCount)])
        : LocalData.Instance.ItemName(item.csvData.iItemID);

    void Ask(string names, NMessageBoxYesNo.OnClicked delete)
    {
        var receiver = Receiver?.Name ?? Host();
        var question = LocalData.Instance.Format(Question(), names, Markup.Escape(receiver ?? UdpUnitWrapper.FriendNear?.Name ?? ""));
        if (receiver is null && Player is { IsHome: true } && Stores.TellRoom() is { } room)
            question = $"{question}\n{room}";
        UIPopUpMessage.ShowMsgYesNo(_SceneRootTran, question, delete);
    }

    /// <summary>A thing that is dragged here goes as if it had been clicked before, with all that is picked already.</summary>
    void OnDropped(SceneObject dragged)
    {
        if (dragged.Get<ItemController>() is not { IsEmpty: false } slot
            || (slot is EquipItemController { ItemEquipPos: WornAt.ExtraBag } && !ItemController.IsExtraBagFree()))
            return;

        if (slot is not CarriedItemController { Mark: not null })
            slot.SendClickMsg();
        if (isPicking || Chosen is not null)
            OnBtnClick();
    }

    void BeginPicking()
    {
        isPicking = true;
        ResetBtnState();
        if (Receiver is { Name: var friend })
            ShowTip("txt_give_pick", Markup.Escape(friend));
        else
            ShowTip("txt_del_pick");
    }

    void Pick(long itemSrl)
    {
        ResetBtnState();
        if (slots().FirstOrDefault(slot => slot.ItemSrl == itemSrl) is { } picked && !IsKept(picked.ItemData))
            picked.Mark = picked.Mark is null ? sign : null;
    }

    /// <summary>
    /// What the player wears, or has on his belt, is picked when he has clicked it last. Whoever doesn't mean it yet can pick more.
    /// </summary>
    void AskForPicked()
    {
        var worn = IsKept(Chosen?.Item) ? null : Chosen;
        var picked = slots().Where(static slot => slot is { Mark: not null, ItemData: not null })
            .Select(static slot => (Item: slot.ItemData!, Place: slot.myInventoryType)).ToList();
        List<NetItem> all = [.. picked.Select(static thing => thing.Item)];
        if (worn is not null)
            all.Add(worn.Item);
        if (all.Count == 0)
        {
            EndPicking();
            return;
        }

        var names = all.GroupBy(static item => item.csvData.iItemID).Select(static kind => (kind.Key, kind.Sum(static item => item.ItemCount)));
        Ask(LocalData.Instance.ListItems(names), () =>
        {
            EndPicking();
            foreach (var (item, place) in picked)
                Server?.ProtoDelItemRequest(new() { itemSrl = item.ItemSrl, inventoryType = place });
            if (worn is not null)
                Delete(worn);
            Post(UIMsg.MsgCode.OnInventoryBtnReset);
        });
    }

    void EndPicking()
    {
        isPicking = false;
        ResetBtnState();
        foreach (var slot in slots())
            slot.Mark = null;
    }

    /// <summary>It depends on who will have the thing.</summary>
    static string Question()
    {
        if (Receiver is not null)
            return "txt_give_to_friend";
        if (Player is { IsFriendHome: true } && NetPawn.Host is not null)
            return "txt_leave_for_host";
        if (Player is { IsSyncMap: true } || UdpUnitWrapper.HasCompany)
            return UdpUnitWrapper.FriendNear is null ? "txt_lay_down_item" : "txt_lay_down_afar";

        return Host() is null ? "txt_del_item" : "txt_leave_for_friend";
    }

    /// <summary>The name of the friend in whose home the player is; null elsewhere.</summary>
    static string? Host() => Player is { IsFriendHome: true, Friends: { } friends }
        ? friends.GetFriendProperty(NetData.Instance.HomeData?.OwnerId ?? 0)?.PlayerName
        : null;
}
