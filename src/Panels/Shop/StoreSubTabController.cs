using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Chooses a shelf within a tab of the store.</summary>
public sealed class StoreSubTabController
{
    readonly SceneObject _TabBg;
    readonly SceneObject _Select;
    readonly SceneObject _RedSign;

    public StoreSubTabController(SceneObject parent, int tab, int subTab, bool isChosen)
    {
        var myRoot = UIUtiliy.Make(PathDef.Store.StoreSubTab, parent);
        TabType = tab;
        SubType = subTab;
        _TabBg = myRoot.Find("NormalBg")!;
        _Select = myRoot.Find("ChoseBg")!;
        _RedSign = myRoot.Find("RedSign")!;
        _TabBg.Find<Label>("Label").Text = _Select.Find<Label>("Label").Text = $"txt_store_tab_{tab}_{subTab}";
        _RedSign.SetActive(IsFestival && NetData.Instance.NetStoreData is { IsShowStoreSubTypeActivityRedSign: true });
        myRoot.Get<Button>()!.Clicked = OnClick;
        Select(isChosen);
    }

    public int TabType { get; }

    public int SubType { get; }

    bool IsFestival => TabType == NetStoreTabs.TabSpecial && SubType == NetStoreData.StoreSubTab_Activity;

    public void Select(int subTab) => Select(subTab == SubType);

    public void Select(bool isChosen)
    {
        _TabBg.SetActive(!isChosen);
        _Select.SetActive(isChosen);
    }

    void OnClick()
    {
        Post(UIMsg.MsgCode.ShowStoreListBySubType, SubType);
        if (!IsFestival)
            return;

        NetData.Instance.NetStoreData?.IsShowStoreSubTypeActivityRedSign = false;
        _RedSign.SetActive(false);
        Post(UIMsg.MsgCode.RefreshStoreTabRedSign, TabType);
    }
}
