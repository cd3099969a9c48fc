using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The tab of a region.</summary>
public sealed class ServerTabNode
{
    readonly SceneObject _SelfTran;
    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    Action<int>? mPreClick;
    int mIndex;

    public ServerTabNode(SceneObject root)
    {
        _SelfTran = root;
        _NormalBg = root.Find<Sprite>("NormalBg").Object;
        _SelectBg = root.Find<Sprite>("SelectBg").Object;
        root.Find<Button>("").Clicked = OnTabClick;
    }

    /// <param name="regionIndex">The region, or 0 for the player's roles.</param>
    /// <param name="preClick">Shows a region.</param>
    public void SetData(int regionIndex, Action<int> preClick)
    {
        mIndex = regionIndex;
        mPreClick = preClick;
        _SelfTran.SetActive(true);
        var text = LocalData.Instance.StringTable.GetValueOrDefault($"txt_region_{regionIndex}", "");
        if (text.Length == 0)
            text = GetContent();
        _NormalBg.Find<Label>("TabLabel").Text = text;
        _SelectBg.Find<Label>("Tablabel").Text = text;
        Select(false);
    }

    public void Select(int regionIndex) => Select(regionIndex == mIndex);

    public void Select(bool isSelected)
    {
        _SelectBg.SetActive(isSelected);
        _NormalBg.SetActive(!isSelected);
    }

    string GetContent() => mIndex == BaseServerListCtrl.RoleTabIndex ? "已有角色" : $"第{mIndex}大区";

    void OnTabClick()
    {
        mPreClick?.Invoke(mIndex);
        Select(true);
    }
}
