using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Chooses one of the gifts on offer.</summary>
public sealed class GiftTabItemCtrl
{
    readonly SceneObject SelectBg;
    readonly SceneObject NormalBg;

    public GiftTabItemCtrl(SceneObject parent, NetTimeLimitGiftStateData gift)
    {
        var root = UIUtiliy.Make(PathDef.Store.GiftTabItemPre, parent);
        Info = gift;
        SelectBg = root.Find("SelectBg")!;
        NormalBg = root.Find("NormalBg")!;
        SelectBg.Find<Label>("Name").Text = NormalBg.Find<Label>("Name").Text = gift.mParseData?._GiftData.sGiftName ?? "";
        root.Get<Button>()!.Clicked = OnSelfBtnClick;
    }

    public NetTimeLimitGiftStateData Info { get; }

    public void OnSelfBtnClick() => Post(UIMsg.MsgCode.SwitchTimeLimitGiftTab, Info);

    public void RestSelect(bool show)
    {
        SelectBg.SetActive(show);
        NormalBg.SetActive(!show);
    }
}
