/*
 * Opens the bags and the feeding view, then, for a dog that doesn't hunt, starts a 3D camera and
 * hands its render result to the view as a picture. FeedDogCtrl posts RefreshDogModel when its
 * kennel changes, and that updates the motion here. Closing destroys the camera before the base
 * closes the panel.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a kennel. A dog that doesn't hunt is shown in the flesh.</summary>
public sealed class DogHousePanelController(SceneObject uiroot, NetHomeBuildDogHouse _DogHouse) : BuildingPanelCtrl<FeedDogCtrl>(
    uiroot, PathDef.BuildProduction.DogHouse, (side, dragPanel) => new FeedDogCtrl(side, dragPanel, _DogHouse),
    buildSrl: _DogHouse.BuildSrl)
{
    readonly CameraDog3DUICtrl _Dog3dCtrl = new();

    public override void OpenSelf()
    {
        base.OpenSelf();
        if (Info.DogHouse is not { IsHuntingDog: false } kennel)
            return;

        _Dog3dCtrl.OpenSelf();
        _Dog3dCtrl.ResetDog(kennel.DogHouseData, kennel.BuildSrl, kennel.IsDogFollow, false);
        Info.SetDogRT(_Dog3dCtrl.RenderResult);
    }

    public override void CloseSelf()
    {
        _Dog3dCtrl.DestroyCamera();
        base.CloseSelf();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: UIMsg.MsgCode.RefreshDogModel, Data: NetHomeBuildDogHouse kennel })
            _Dog3dCtrl.RefreshMotion(kennel.IsDogFollow);
    }
}
