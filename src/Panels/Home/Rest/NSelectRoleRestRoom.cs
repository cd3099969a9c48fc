using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The row of roles in the spare room: the player changes to one who rests, creates one, or pays for one.</summary>
public sealed class NSelectRoleRestRoom : NSelectRolePanel, IFullScreenPanel
{
    const float FigureShift = 140;

    /// <summary>Where the buttons stand beside the first entry, and beside any other.</summary>
    static readonly Vector3 OriginPos = new(0, -278, 0);
    static readonly Vector3 OriginPos1 = new(165, -278, 0);

    readonly long mnBuildSrl;
    readonly Label _SleepLeftTime;
    readonly PanelLights _Sun = new();
    int shownSleep;

    public NSelectRoleRestRoom(SceneObject uiroot, long buildSrl) : base(uiroot)
    {
        mnBuildSrl = buildSrl;
        _Bg.Object.SetActive(true);
        MoveFigure(FigureShift);
        _SleepLeftTime = _RoleJobPanel.Find<Label>("SleepLeftTime");
        _UnlockBtn.Find<Label>("Label").Text = "txt_rest_unlock";
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>The seconds for which the chosen role still sleeps.</summary>
    int SleepLeft => (Selected as RestRoleDisplayInfo)?.RoleInfo.LeftSleepTime ?? 0;

    public void OpenSelf()
    {
        Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        if (NetData.Instance.HomeData?.GetBuilding<NetHomeBuildCouch>(mnBuildSrl) is not { } couch)
            return;

        InitRoleList(CSVCharacter.DataList.ConvertAll(row => Describe(row.iRoleType, couch)), false);
        ItemTipsSlots.Add(ItemController.ItemTips_SelectRole);
        _Sun.SwitchModelDirectLight();
    }

    public NRoleBase? GetCurSelection() => mlRolePofiles.ElementAtOrDefault(_SelectedRoleIdx);

    public NRoleBase? GetSelectionByRoleId(int roleId) => mlRolePofiles.Find(entry => entry.RoleData?.RoleType == roleId);

    /// <summary>Shows the one thing that can be done with the chosen role.</summary>
    public void RefreshApplyBtn()
    {
        var fitting = Selected switch
        {
            RestRoleDisplayInfo => SleepLeft > 0 ? _RoleJobPanel : _UseRestBtn,
            LockedRestRoleDisplayInfo => _UnlockBtn,
            NetDisplayInfo => _CreateRestBtn,
            MainPlayerInfo => _UseStateObj,
            _ => null,
        };
        foreach (var action in (ReadOnlySpan<SceneObject>)[_CreateRestBtn, _UseRestBtn, _UnlockBtn, _UseStateObj, _RoleJobPanel])
        {
            action.SetActive(action == fitting);
            action.Transform.LocalPosition = _SelectedRoleIdx == 0 ? OriginPos : OriginPos1;
        }

        _UnlockBtn.Get<Sprite>()?.SetGrey(Selected is LockedRestRoleDisplayInfo role && !IsPaid(role));
        shownSleep = SleepLeft;
        _SleepLeftTime.Text = LocalData.Instance.Format("txt_rest_asleep_for", Tools.FormatTime(shownSleep, true));
    }

    public override void OnRoleItemClicked(int idx)
    {
        base.OnRoleItemClicked(idx);
        RefreshApplyBtn();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg)
        {
            case { Code: UIMsg.MsgCode.RefreshApplyBtn } when Player is { } player:
                RefreshMainPlayerApplyBtn(player);
                break;
            case { Code: UIMsg.MsgCode.OnUnlockRestRole, Data: int roleId }:
                Replace(new NetDisplayInfo(roleId), nameof(UIMsg.MsgCode.OnUnlockRestRole));
                break;
            case { Code: UIMsg.MsgCode.OnRefreshRestRole, Data: NetHomeRestRole role }:
                MyLog.Log($"OnRefreshRestRole={role.RoleId}");
                Replace(new RestRoleDisplayInfo(role), nameof(UIMsg.MsgCode.OnRefreshRestRole));
                break;
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (shownSleep != SleepLeft)
            RefreshApplyBtn();
    }

    public override void AppQuit()
    {
        base.AppQuit();
        _Sun.Restore();
    }

    public override void CloseSelf()
    {
        base.CloseSelf();
        _Sun.Restore();
    }

    protected override void OnBackBtnClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    protected override void OnCreateBtnClick()
    {
        if (Selected is not NetDisplayInfo role)
            return;

        Server?.ProtoCreateRestRoleRequest(new()
        {
            builderSrl = mnBuildSrl,
            roleId = role.RoleType,
            contry = role.Country,
            playerHairColorId = role.HairId,
            playerBodyColorId = role.BodyId,
        });
        StartWait();
    }

    protected override void OnUseRestBtnClick()
    {
        if (SleepLeft > 0)
        {
            ShowTip("txt_rest_role_sleeping");
        }
        else if (Selected is RestRoleDisplayInfo role)
        {
            Server?.ProtoChangeRestRoleRequest(new() { srl = mnBuildSrl, restRoleId = role.RoleType });
            StartWait();
        }
    }

    protected override void OnUnlockBtnClick()
    {
        if (Selected is not LockedRestRoleDisplayInfo role)
            return;
        if (!IsPaid(role))
        {
            ShowTip("txt_no_enough_item_unlock_role");
            return;
        }

        Server?.ProtoUnlockRestRoleRequest(new() { builderSrl = mnBuildSrl, roleId = role.RoleType });
        StartWait();
    }

    /// <summary>The player has all that the role asks for.</summary>
    static bool IsPaid(LockedRestRoleDisplayInfo role) =>
        role.lUnlockItem.Count > 0
        && role.lUnlockItem.TrueForAll(need => NetData.Instance.GetStockCount(need.itemId) >= need.itemCount);

    static PlayerProperty Describe(int roleId, NetHomeBuildCouch couch)
    {
        if (Player is { } player && player.RoleType == roleId)
            return player;
        if (NetData.Instance.MyHomeData?.GetRestRole(roleId) is { } resting)
            return new RestRoleDisplayInfo(resting);

        return couch.UnlockedRoles.Contains(roleId) ? new NetDisplayInfo(roleId) : new LockedRestRoleDisplayInfo(roleId);
    }

    /// <summary>The chosen entry stays chosen: after a change of roles it shows the player.</summary>
    void RefreshMainPlayerApplyBtn(MainPlayerInfo player)
    {
        GetSelectionByRoleId(player.RoleType)?.ResetContent(player);
        RefreshLayout();
        RefreshApplyBtn();
    }

    void Replace(NetDisplayInfo role, string occasion)
    {
        if (GetSelectionByRoleId(role.RoleType) is not { } entry)
        {
            MyLog.LogError($"{occasion} 创建的角色信息与当前选择角色不匹配");
            return;
        }

        entry.ResetContent(role);
        if (entry == GetCurSelection())
            RefreshLayout();
        RefreshApplyBtn();
    }
}
