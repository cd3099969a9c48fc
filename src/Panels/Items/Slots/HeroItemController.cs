using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot in the list of what heroes can use. Its item is given to a hero by dragging it onto him.</summary>
public sealed class HeroItemController : BagItemController
{
    const string HeroArea = "CharacterPan_";

    /// <summary>A steeper drag scrolls the list.</summary>
    const float Steepest = 4;

    public override int myInventoryType => (int)InventoryTypes.HeroItem;

    internal override NetInvenBox? Box => Bags?.Pocket;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnHeroItemClick;

    protected override bool TakesDrags => Pointer.Current.CurrentTouch is not { } touch || CanStart(touch.TotalDelta);

    public override BlackMarketLocalCache? GetBlackMarketLocalCache() => NetData.Instance.HomeBlackMerchant?.PocketCache;

    protected override bool CanStart(Vector2 way) => base.CanStart(way) && MathF.Abs(way.Y) <= Steepest * MathF.Abs(way.X);

    protected override void Drop(SceneObject? surface)
    {
        base.Drop(surface);
        if (surface.OrNull()?.Name is not { } name)
            return;

        var hero = name.Contains(HeroArea, StringComparison.Ordinal) && char.IsAsciiDigit(name[^1]) ? name[^1] - '0' : 0;
        Post(UIMsg.MsgCode.HeroUseItemClick, hero, ItemData);
    }
}
