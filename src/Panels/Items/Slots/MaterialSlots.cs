/*
 * Shows how much of a needed material has gone into a building and takes more of it from the bags.
 * ShowNeed sets the picture, then Full, then the count. Takes decides whether a bag slot's item
 * may go in, asking the recipe that RecipeFor finds, and AskToAdd sends the serials of building
 * and item to the server. Both rely on BuildSrl, which InitItemCtrl sets.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>A slot for one of the things that building or mending something takes. What was dropped on it never comes out again.</summary>
public abstract class MaterialItemController : BuildingItemController
{
    protected const float Faint = 0.5f;

    public bool Full { get; set; }

    public bool CanFill { get; set; }

    public int GetItemId => ItemId;

    protected override bool IsSelectable => false;

    private protected static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public virtual void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, long buildSrl)
    {
        InitItemCtrl(dragPanel, parentGo);
        BuildSrl = buildSrl;
    }

    public virtual void RefreshItemCount(int needNum, int fillNum) => _ItemNumber.Text = ItemCell.NeedText(fillNum, needNum);

    /// <summary>
    /// Without a recipe the comparison with true fails, so the item is refused, as it is in
    /// somebody else's home.
    /// </summary>
    internal bool Takes(BagItemController from) => !Full && IsMine && RecipeFor(from)?.CanDragFillItem(from.ItemId) == true;

    internal abstract void AskToAdd(long itemSrl);

    private protected abstract HomeCarRecipe? RecipeFor(BagItemController from);

    protected void ShowNeed(int itemId, int needNum, int fillNum)
    {
        ShowPicture(itemId, "InitItemIcon中有不存在的道具id=");
        // Full means equal counts: 5 needed and 5 filled is full, 4 filled is not.
        Full = needNum == fillNum;
        RefreshItemCount(needNum, fillNum);
    }
}

/// <summary>A slot of something that is built by filling it.</summary>
public sealed class BuildFillItemController : MaterialItemController
{
    const float PopTime = 0.8f;

    /// <summary>
    /// Keys of time and value: from 1 up to 1.5, down to 0.8 and back to 1, the last at 0.8 like
    /// PopTime.
    /// </summary>
    static readonly Curve mCure = new(new CurveKey(0, 1), new CurveKey(0.2f, 1.5f), new CurveKey(0.6f, 0.8f), new CurveKey(0.8f, 1));

    public override void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, long buildSrl)
    {
        base.InitItemCtrl(dragPanel, parentGo, buildSrl);
        _UseItemTips = false;
    }

    public void InitItemIcon(int itemId, int needNum, int fillNum, bool isNpcHome)
    {
        ShowNeed(itemId, needNum, fillNum);
        _ItemIcon.Alpha = Full ? 1 : Faint;
        // Comes after the alpha is set: with 2 of 5 filled in an NPC's home, the picture stays
        // faint, yet Takes refuses more.
        Full |= isNpcHome;
    }

    /// <summary>Lets the picture jump, as something has gone in.</summary>
    public void FillEffect(bool fullFlag)
    {
        Full = fullFlag;
        _ItemIcon.Alpha = 1;
        var pop = _ItemIcon.Object.GetOrAdd<TweenScale>();
        pop.From = Vector3.Zero;
        pop.To = Vector3.One;
        pop.Duration = PopTime;
        pop.Curve = mCure;
        // GetOrAdd may return the tween of an earlier fill, so it is rewound before it plays
        // again.
        pop.ResetToBeginning();
        pop.PlayForward();
    }

    internal override void AskToAdd(long itemSrl) =>
        Server?.ProtoAddComponentToPrTransportationProduceRequest(new() { buildSrl = BuildSrl, itemSrl = itemSrl });

    private protected override HomeCarRecipe? RecipeFor(BagItemController from) => Buildings.Find<NetHomeBuildFill>(BuildSrl)?.FillRecipe;
}

/// <summary>A slot of something that is mended.</summary>
public abstract class BuildFixFillItemController : MaterialItemController
{
    public void InitItemIcon(int itemId, int needNum, int fillNum) => ShowNeed(itemId, needNum, fillNum);

    /// <summary>
    /// ShowNeed calls this too, so the picture turns solid from the first piece on, not just when
    /// all are in.
    /// </summary>
    public override void RefreshItemCount(int needNum, int fillNum)
    {
        base.RefreshItemCount(needNum, fillNum);
        _ItemIcon.Alpha = fillNum < 1 ? Faint : 1;
    }
}

/// <summary>A slot for a spare part of a bike.</summary>
public sealed class BuildBikeItemController : BuildFixFillItemController
{
    internal override void AskToAdd(long itemSrl) =>
        Server?.ProtoAddBikeRepairComponentRequest(new() { buildSrl = BuildSrl, itemSrl = itemSrl });

    /// <summary>
    /// Looks up the bike by the serial that the dragged bag slot carries in InMapSrl, so that has
    /// to be set; if no bike is found, Takes refuses.
    /// </summary>
    private protected override HomeCarRecipe? RecipeFor(BagItemController from) =>
        Buildings.Find<NetHomeBuildBike>(from.InMapSrl)?.FixRecipe;
}

/// <summary>A slot for what mends a trap or a fence.</summary>
public sealed class BuildTrapItemController : BuildFixFillItemController
{
    internal override void AskToAdd(long itemSrl) =>
        Server?.ProtoAddComponentToTrapperRequest(new() { buildSrl = BuildSrl, itemSrl = itemSrl });

    private protected override HomeCarRecipe? RecipeFor(BagItemController from) =>
        Buildings.Find<NetHomeBuildFixable>(from.InMapSrl)?.FixRecipe;
}
