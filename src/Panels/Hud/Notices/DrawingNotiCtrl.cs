using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>
/// Shows what the player must make first, and offers its blueprint, or the way to it when it only wants putting together. The panel that opened it
/// closes it.
/// </summary>
public sealed class DrawingNotiCtrl(SceneObject uiRoot, int itemId) : ItemNotice(uiRoot, itemId)
{
    protected override string Heading => StandsInPieces ? "txt_notice_assemble" : "txt_notice_lacking";

    protected override string WayText => StandsInPieces ? "txt_notice_home"
        : IsInStock || !LocalData.Instance.Item2Drawing.ContainsKey(ItemId) ? "txt_buildBox_ChangeTagBtn_Lab" : "txt_notice_blueprint";

    bool StandsInPieces =>
        NetData.Instance.MyHomeData?.lBuilds.Exists(building => building is NetHomeBuildFill && building.BuildID == ItemId) == true;

    bool IsInStock => NetData.Instance.HasInStock(ItemId, 1);

    public override void OnBtnCloseClick() => Post(UIMsg.MsgCode.CloseDrawingNotice);

    public void OnBtnConfirmClick()
    {
        OnBtnCloseClick();
        if (StandsInPieces)
        {
            Post(UIMsg.MsgCode.SeekHome);
            return;
        }

        if (IsInStock)
        {
            // Whatever lies open would come back over the grid.
            BackKeys.Current.CloseAll();
            if (NetData.Instance.HomeData is { IsMyHome: true })
                WayToThing.Go(SelfTran, ItemId, isBuilt: true);
            return;
        }

        if (!LocalData.Instance.Item2Drawing.TryGetValue(ItemId, out var blueprint))
            return;

        Post(UIMsg.MsgCode.OnOpenDrawing);
        Post(UIMsg.MsgCode.FocusDrawing, blueprint.iDrawingID);
    }

    public void CloseSelf() => SelfTran.OrNull()?.Destroy();

    protected override void Confirm() => OnBtnConfirmClick();

    protected override string Describe(CSVItemAll item) => StandsInPieces ? LocalData.Instance.GetString("txt_notice_in_pieces")
        : IsInStock ? LocalData.Instance.GetString("txt_notice_in_stock") : item.sDesc;
}
