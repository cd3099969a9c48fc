using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bag: what the player carries, beside his figure with what he wears.</summary>
public sealed class CharacterInfoController : BagPanelCtrl
{
    const int PictureSize = 1024;

    readonly CharacterRoleInfoCtrl _CharacterRoleInfoCtrl;
    readonly Camera_3DUICtrl _Camera3DUICtrl = new();
    readonly PanelLights lights = new();

    public CharacterInfoController(SceneObject uiroot) : base(uiroot, PathDef.CharacterBag.CharacterWidget)
    {
        _CharacterRoleInfoCtrl = new CharacterRoleInfoCtrl(Side, _DragPanel);
        AddCtrl(_CharacterRoleInfoCtrl);
        AddCtrl(new LettersButton(Side.Find<Button>("Letters"), _SelfTran));
        AddCtrl(_Camera3DUICtrl);
    }

    public override bool ServesFights => true;

    public override void OpenSelf()
    {
        OpenBags(ItemController.CharacterEquipOpen);
        _Camera3DUICtrl.OpenSelf(0, PictureSize, PictureSize);
        _Camera3DUICtrl.ResetPlayer(NetData.Instance.MainPlayerData);
        _CharacterRoleInfoCtrl.InitEquipSolt();
        _CharacterRoleInfoCtrl.InitNameAndLv();
        _CharacterRoleInfoCtrl.SetCharacterRT(_Camera3DUICtrl.RenderResult);
        lights.SwitchModelDirectLight();
        FieldUIController.ShowingPanels.Add(NetGuideConst.CharacterBagPanel);
        NetData.Instance.NetAllDiaryData?.TriggerTask(
            NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_OpenBag);
    }

    public override void AppQuit()
    {
        base.AppQuit();
        NetData.Instance.NetTeamDataInfo?.RequestChangeEquips();
        lights.Restore();
    }

    public override void CloseSelf()
    {
        _Camera3DUICtrl.DestroyCamera();
        base.CloseSelf();
        Post(UIMsg.MsgCode.ShowEquipDurableSign);
        FieldUIController.ShowingPanels.Remove(NetGuideConst.CharacterBagPanel);
    }
}
