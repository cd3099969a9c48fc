using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One of the store's tabs.</summary>
public sealed class StoreTabController : INUICtrl
{
    const int FramesBetweenLooks = 60;

    static readonly string[] Signs = ["sign/price-tag", "sign/open-chest", "sign/shop", "sign/gold-bar", "sign/clockwise-rotation"];

    readonly SceneObject _TabBg;
    readonly SceneObject _Select;
    readonly SceneObject _RedSign;
    readonly Label _TabLabel;
    readonly Sprite sign;
    readonly int _TabType;
    bool _IsSelect;

    public StoreTabController(SceneObject parent, int tab, bool isSelected)
    {
        var myRoot = UIUtiliy.Make(PathDef.Store.StoreTabCell, parent);
        myRoot.Name += $"_{tab}";
        _TabType = tab;
        _TabBg = myRoot.Find("NormalBg")!;
        _Select = myRoot.Find("SelectBg")!;
        _RedSign = myRoot.Find("RedSign")!;
        _TabLabel = myRoot.Find<Label>("TabLabel");
        _TabLabel.Text = $"txt_store_tab_{tab}";
        sign = myRoot.Find<Sprite>("Sign");
        sign.Image = Signs[tab - 1];
        myRoot.Get<Button>()!.Clicked = OnClick;
        RefreshRedSign(tab);
        Select(isSelected);
    }

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks == 0 && NetData.Instance.SuplyBox is { } boxes)
            _RedSign.SetActive(boxes.HasFreeBox);
    }

    public void Select(int tab) => Select(tab == _TabType);

    public void Select(bool isSelected)
    {
        _IsSelect = isSelected;
        _TabBg.SetActive(!isSelected);
        _Select.SetActive(isSelected);
        sign.Color = _TabLabel.Color = TabInk.Of(isSelected);
    }

    public void RefreshRedSign(int tab)
    {
        if (tab == _TabType && tab == NetStoreTabs.TabSpecial)
            _RedSign.SetActive(NetData.Instance.NetStoreData is { IsShowStoreSubTypeActivityRedSign: true });
    }

    void OnClick()
    {
        if (!_IsSelect)
            Post(UIMsg.MsgCode.ShowStoreListByType, _TabType);
    }
}
