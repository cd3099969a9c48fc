/*
 * Shows one cell of a home's storage box, which Box looks up by InMapSrl on every read, so the
 * serial has to be set as well as calling InitItemCtrl, which stores just the index.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot of a storage box in a home.</summary>
public sealed class BuildBoxItemController : ItemController
{
    /// <summary>The serial of the building.</summary>
    public long InMapSrl { get; set; }

    public override ItemPlace Place => Buildings.BoxPlace(InMapSrl);

    internal override NetInvenBox? Box => Buildings.Find<NetHomeBuildBox>(InMapSrl)?.ItemBox;

    /// <summary>
    /// Without a box under this serial, the slot counts as gone.
    /// </summary>
    internal override bool IsGone => Box is null;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnBuildBoxItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
    }

    public override void DoubleClickEquipItem() => SendToBags(Place);
}
