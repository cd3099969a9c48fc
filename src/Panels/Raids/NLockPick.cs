using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells what a lock needs and how likely it opens, and asks whether to try.</summary>
public sealed class NLockPick : INUICtrlMsg
{
    const int Certain = 100;

    readonly SceneObject myRoot;
    CSVItemAll? mItemData;
    NetHomeBuild? mInfo;

    public NLockPick(SceneObject uiroot)
    {
        myRoot = UIUtiliy.Make(PathDef.BuildProduction.LockPick, uiroot);
        LabelAt("MapName").Text = Tables.GetString("txt_lockaid_gun");
        LabelAt("OpenBtn/MoveLabel").Text = Tables.GetString("txt_dog_gift_open");
        myRoot.Find<Button>("LockWidget/OpenBtn").Clicked = OnOkBtnclick;
        myRoot.Find<Button>("LockWidget/CloseBtn").Clicked = myRoot.Find<Button>("Mask").Clicked = OnCancelBtnclick;
    }

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    int ToolCount => mItemData is null ? 0 : Player?.Inventory?.GetUsableItemCount(mItemData.iItemID) ?? 0;

    /// <summary>In percent.</summary>
    public static int Chance(int mastery, int difficulty, int broken = 0) =>
        Math.Min(Certain, (int)MathF.Floor(LockRule.Grip(mastery, broken) / (float)Math.Max(difficulty, 1) * Certain));

    public void OnUpdate()
    {
    }

    /// <summary>A player who has asked again on his way to the lock works at it already, and what stands here won't hold for the next pick.</summary>
    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OpenChest)
            OnCancelBtnclick();
    }

    public void ResetContent(NetHomeBuild info)
    {
        if (!Tables.ItemAll.TryGetValue(info.ModelData.iUnlockerID, out mItemData))
            return;

        mInfo = info;
        var mastery = Player?.CurOpenBoxSkilledNumber ?? 0;
        myRoot.Find<Sprite>("LockWidget/ItemLogo").Image = mItemData.sIconPath;
        LabelAt("ItemNum").Text = $"{ToolCount} / 1";
        LabelAt("ItemNum").Color = ToolCount < 1 ? Tables.NameLabelRed : Tables.NameLabelGreen;
        var broken = info is NetHomeRobBox box ? box.BrokenPicks : 0;
        LabelAt("ItemDesc").Text = mItemData.sDesc;
        LabelAt("Loosened").Object.SetActive(broken > 0);
        LabelAt("MasteryLabel").Text = Tables.Format("txt_robhome_lockpick_mastery", mastery);
        LabelAt("OpenRateLabel").Text = Tables.Format("txt_robhome_lockpick_succrate", Chance(mastery, info.ModelData.iUnlockDifficulty, broken));
    }

    Label LabelAt(string path) => myRoot.Find<Label>($"LockWidget/{path}");

    void OnOkBtnclick()
    {
        if (ToolCount < 1)
            ShowTip("txt_robhome_lockpic_noitem");
        else if (Player is { IsOpeningChest: false })
            Post(CharacterMsg.MsgCode.PlayUnlockHomeBox, mInfo!.BuildSrl);
        OnCancelBtnclick();
    }

    void OnCancelBtnclick()
    {
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        myRoot.Destroy();
    }
}
