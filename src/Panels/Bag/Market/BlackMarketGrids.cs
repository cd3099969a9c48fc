using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The pocket without what has been put aside for the merchant.</summary>
public sealed class BlackMarketPocketCtrl(SceneObject root, SceneObject dragPanel, SceneObject sceneRoot)
    : PocketCtrl(root, dragPanel, sceneRoot)
{
    static BlackMarketLocalCache? Cache => NetData.Instance.HomeBlackMerchant?.PocketCache;

    public override NetItem? GetItem(int index) => Cache is { } cache ? cache.RestOf(base.GetItem(index)) : base.GetItem(index);

    protected override void Refresh()
    {
        Cache?.PostInvenUpdated();
        base.Refresh();
    }
}

/// <summary>The extra bag without what has been put aside for the merchant.</summary>
public sealed class BlackMarketExtraBagCtrl(SceneObject root, SceneObject dragPanel) : ExtraBagCtrl(root, dragPanel)
{
    static BlackMarketLocalCache? Cache => NetData.Instance.HomeBlackMerchant?.ExtraBagCache;

    public override NetItem? GetItem(int index) => Cache is { } cache ? cache.RestOf(base.GetItem(index)) : base.GetItem(index);

    protected override void Refresh()
    {
        Cache?.PostInvenUpdated();
        base.Refresh();
    }
}
