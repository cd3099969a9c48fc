using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

public enum EChariotTabType
{
    Owned,

    /// <summary>Bought and empty.</summary>
    Unlock,
    Lock,
}

/// <summary>The tab of one place in the garage.</summary>
public sealed class ChariotTabItem : UIComponent
{
    [UIWidget] readonly Button go_my = null!;
    [UIWidget("own")] readonly SceneObject go_own = null!;
    [UIWidget("own/text")] readonly Label lbl_tab_name = null!;
    [UIWidget("add")] readonly SceneObject go_add = null!;
    [UIWidget("lock")] readonly SceneObject go_lock = null!;
    [UIWidget("light")] readonly SceneObject go_select = null!;

    int mIndex;

    public EChariotTabType TabType { get; private set; } = EChariotTabType.Lock;

    public void RefreshData(int position, ChariotProperty? vehicle, bool unlocked)
    {
        mIndex = position;
        TabType = vehicle is not null ? EChariotTabType.Owned : unlocked ? EChariotTabType.Unlock : EChariotTabType.Lock;
        go_own.SetActive(TabType == EChariotTabType.Owned);
        go_add.SetActive(TabType == EChariotTabType.Unlock);
        go_lock.SetActive(TabType == EChariotTabType.Lock);
        lbl_tab_name.Text = vehicle?.Name ?? "";
    }

    public void SetSelect(bool isChosen)
    {
        go_select.SetActive(isChosen);
        lbl_tab_name.Color = TabInk.Of(isChosen);
    }

    protected override void OnInit() => go_my.Clicked = () => Messenger.Post((int)UIMsg.MsgCode.OnChariotTabClick, mIndex, TabType);
}
