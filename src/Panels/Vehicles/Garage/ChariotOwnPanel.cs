/*
 * Shows one built vehicle and lets the player unlock its slots, fit parts and put it to use.
 * RefreshData sets the vehicle, and later clicks and redraws work on that one. A slot click
 * arrives as a message and opens either the unlock window or the choice of parts. Requests go out
 * through NetGarageData.Own, and the panel changes only when the server's answers come back and
 * run OnUpdateSlotInfo.
 */
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>
/// A vehicle that is built: its slots, which are unlocked and fitted here, and the button that puts it to use. That in use also shows its luggage.
/// </summary>
public sealed class ChariotOwnPanel : UIComponent
{
    [UIWidget] readonly SceneObject go_root = null!;
    [UIWidget("SlotTypeRoot")] readonly SceneObject go_slots_type_root = null!;
    [UIWidget("Enable")] readonly SceneObject go_btn_use_no = null!;
    [UIWidget("Enable/State/Text")] readonly Label state = null!;
    [UIWidget("Enable1")] readonly Button go_btn_use_yes = null!;
    [UIWidget("Luggage")] readonly Button luggage = null!;
    [UIWidget("ChariotAttribute/attributeBG/Text")] readonly Label lbl_name = null!;

    ChariotProperty mCurInfo = new();
    ChariotSlotManager mSlotMgr = null!;
    ChariotPartSelectView mSelectView = null!;
    CommonDrawingUnlockPopWindow mPopWin = null!;

    public void RefreshData(ChariotProperty vehicle)
    {
        // The vehicle has to be stored first, because the redraw reads it from the field.
        mCurInfo = vehicle;
        OnUpdateSlotInfo();
    }

    protected override void OnInit()
    {
        mSlotMgr = CreateUI1<ChariotSlotManager>(go_slots_type_root);
        mSelectView = CreateUI2<ChariotPartSelectView>(PathDef.Chariot.ChariotPartSelectView, go_root);
        mPopWin = CreateUI2<CommonDrawingUnlockPopWindow>(PathDef.Chariot.ChariotSlotUnlockPop, go_root);
        go_btn_use_yes.Clicked = OnUseBtnClick;
        luggage.Clicked = static () => Post(Code.OnOpenChariotBag, true);
    }

    protected override void OnInitListener()
    {
        base.OnInitListener();
        // The cast fixes what the message must carry: the state of the slot, then its number.
        msgDic[(int)Code.OnChariotSlotClick] = (Action<EChariotSlotState, int>)OnSlotClick;
        foreach (var code in (Code[])
            [Code.OnS2CUnlockPartPosition, Code.OnS2CCarWearPart, Code.OnS2COffPart, Code.OnS2CUseCar, Code.OnS2CUpdateCarInfo])
            msgDic[(int)code] = (Action)OnUpdateSlotInfo;
    }

    protected override void OnClose()
    {
        // Both windows belong to the vehicle and slot last clicked, so they mustn't still be open
        // when the panel next shows another.
        mSelectView.SetActive(false);
        mPopWin.SetActive(false);
    }

    void OnUseBtnClick() => NetGarageData.Own?.SendUseCar(mCurInfo.Data.iID);

    void OnUpdateSlotInfo()
    {
        // Without garage data the comparison is false, and the vehicle counts as not in use.
        var isInUse = NetGarageData.Own?.CurCarId == mCurInfo.Data.iID;
        mSlotMgr.RefreshSlots(mCurInfo);
        go_btn_use_no.SetActive(isInUse);
        // A wreck is reported before missing wheels, so a wrecked vehicle without wheels reads as
        // wrecked. The label lies under the Enable object, so it shows only for the vehicle in
        // use.
        state.Text = mCurInfo.IsWrecked ? "txt_garage_wrecked"
            : VehicleRules.HasWheels(mCurInfo.Parts) ? "txt_garage_in_use" : "txt_garage_no_wheels";
        luggage.Object.SetActive(isInUse);
        go_btn_use_yes.Object.SetActive(!isInUse);
        RefreshAttrib();
    }

    void RefreshAttrib()
    {
        var kind = mCurInfo.Data;
        // The order of the values must match the placeholders of the text. The speed is rounded
        // after the boost: 20 with a boost of 1.13 gives 22.6 and shows as 23.
        lbl_name.Text = LocalData.Instance.Format(
            "txt_garage_values",
            mCurInfo.CurHP,
            mCurInfo.Attr.MaxHP,
            mCurInfo.Attr[EAttrType.Def],
            mCurInfo.ProtoData?.oil,
            VehicleRules.OfLevel(kind.iListOilMax, mCurInfo.Level),
            mCurInfo.Cells,
            MathF.Round(kind.fMaxSpeed * mCurInfo.Boost));
    }

    void OnSlotClick(EChariotSlotState state, int slot)
    {
        if (state == EChariotSlotState.Lock)
        {
            OfferSlot(slot);
            return;
        }

        // A slot without a row in the table gets type 0.
        var slotType = LocalData.Instance.CarSolts.GetValueOrDefault(mCurInfo.Data.GetSolt(slot))?.iAccType ?? 0;
        mSelectView.SetActive(true);
        // The part already fitted is found by its position and handed over with the parts that
        // could go there.
        mSelectView.RefreshData(
            NetGarageData.GetPartByType1(slotType), slot, mCurInfo.Data.iID, mCurInfo.PartsLst.Find(part => part.position == slot));
    }

    void OfferSlot(int slot)
    {
        var (itemId, needed) = mCurInfo.Data.GetSoltUnLockBlueprint(slot);
        // No window opens for a slot without a blueprint, or before the player's data is there. A
        // blueprint he has none of counts as 0, so he still sees what is needed.
        if (itemId == 0 || NetData.Instance.MainPlayerData?.DrawingItem.GetValueOrDefault(itemId) is not { } held)
            return;

        mPopWin.SetActive(true);
        mPopWin.RefreshData(itemId, held, needed, Confirm, Hide, title: LocalData.Instance.GetString("槽位解锁"));

        void Hide() => mPopWin.SetActive(false);

        void Confirm()
        {
            // The count is the one read when the window opened. With 3 of 5 nothing is sent, and
            // the window just closes.
            if (held >= needed)
                NetGarageData.Own?.SendChariotSlotUnlock(mCurInfo.Data.iID, slot);
            Hide();
        }
    }
}
