using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.UI;

namespace Zell.Scene;

partial class HomeEditUtils
{
    const int Demolish = 1;
    const int Recycle = 2;

    /// <summary>The model of which the player has last read that it stands. Of a row of walls one is enough.</summary>
    int toldId;

    /// <summary>The building that was last asked to be improved. A server may give the better one a new serial.</summary>
    public long UpgradedSrl { get; private set; }

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>Asks the server to put the building in hand where it is.</summary>
    /// <param name="pos">Where on the screen it is said that the building stands.</param>
    public void ConfirmFocusPos(Vector3 pos)
    {
        if (CurFocus is not { EditUnitMode: HomeUnit.ValidHot, ModelData: { } model } focus)
            return;

        if (CurEditMode == EditMode_Create)
            AskToAdd(focus, model, pos);
        else if (focus is { Appliable: true, UnitProp: { } info })
            Server?.ProtoHomeMoveBuildRequest(new() { buildSrl = info.BuildSrl, buildPos = focus.CurCellId, buildDir = focus.CurOri });
        else
            QuitEditPosMode();
    }

    /// <summary>The building stays as it is until the server has agreed.</summary>
    public void UpgradeInfra()
    {
        if (CurFocus?.UnitProp is { ModelData: { iType: NetHomeBuild.type_base } or { iNextLevel: > 0 } } info)
            Server?.ProtoHomeBuildLevelUpRequest(new() { buildSrl = UpgradedSrl = info.BuildSrl });
    }

    /// <summary>Whether the player may have one more of the next level.</summary>
    public bool CheckBuildUpgradeMaxCount() => CurFocus?.UnitProp is { } info
        && (Tables.HomeBuildModel.GetValueOrDefault(info.ModelData.iNextLevel) is not { iMaxAmount: > 0 } next
            || State.MyHomeData?.GetBuildCount(next) < next.iMaxAmount);

    public void DestroyInfra()
    {
        if (CurFocus?.UnitProp is not { ModelData.iType: NetHomeBuild.type_base } info || ground.GetCell(info.CellId) is not { } cell)
            return;

        if (NetHomeBuild.IsFloor(info.ModelData) && cell.UtilSrl >= 1)
            ShowTip("txt_home_floor_full");
        else
            SendEditBuildRequest(info.BuildSrl, Demolish);
    }

    /// <summary>Takes the chosen building back into a bag, or tells why that can't be.</summary>
    public void RecycleUtilBuild()
    {
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
        if (CurFocus?.UnitProp?.BuildInfo is not { } build || State.MainPlayerData?.Inventory is not { } bags)
            return;

        if (build.ModelData.iType == NetHomeBuild.type_base)
            return;

        var hasRoom = bags.Pocket.CanAddItem(build.BuildID) || bags.ExtraBag.CanAddItem(build.BuildID);
        if (!hasRoom)
            ShowTip("txt_bag_full");
        if (!build.Recyclable)
            ShowTip(WhyNotRecyclable(build));
        if (!hasRoom || !build.Recyclable)
        {
            // It is still in hand, and can at least be moved.
            TurnTo(CurFocus);
            return;
        }

        if (build is NetHomeBuildProduction && State.HeroData?.GetHeroInWorkWithBuildingId(build.BuildSrl) is { } hero)
            AskToDismiss(hero, build.BuildSrl);
        else
            SendEditBuildRequest(build.BuildSrl, Recycle);
    }

    public void SendEditBuildRequest(long srl, int code) => Server?.ProtoHomeEditBuildRequest(new() { buildSrl = srl, code = code });

    static string WhyNotRecyclable(NetHomeBuild build) => build switch
    {
        { IsBeaten: true } => "txt_build_is_beaten",
        NetHomeBuildBox => "txt_build_box_full",
        NetHomeBuildProduction => "txt_build_production_use",
        NetHomeBuildFence { IsBroken: false } => "txt_build_fence_is_worn",
        NetHomeBuildFixable => "txt_build_trap_is_broken",
        _ => "txt_build_not_recyclable",
    };

    void AskToAdd(HomeEditUtil focus, CSVHomeBuildModel model, Vector3 notePlace)
    {
        var isCarried = mCurBuildItemSrl != 0;
        if (!isCarried && model.iType != NetHomeBuild.type_base
            && State.MainPlayerData?.Drawing?.GetAllDrawingList().Find(drawing => drawing.ItemId == model.iBuildID)
                is not { IsStudy: true })
        {
            ShowTip("图纸暂未解锁");
            return;
        }

        if (!hasPointed)
            ShowOffer();
        replaced = FindReplaced(focus, model);
        var request = new ProtoHomeAddBuildRequest
        {
            itemSrl = mCurBuildItemSrl,
            buildId = isCarried ? 0 : model.iBuildID,
            buildPos = focus.CurCellId,
            buildDir = focus.CurOri,
        };
        var note = model.iBuildID == toldId ? new MakeItemCallBack("", notePlace) : MakeItemCallBack.For(model.iBuildID, notePlace);
        toldId = model.iBuildID;
        NetworkManager.Instance.Ask<ProtoHomeAddBuildResponse>(note, server => server.ProtoHomeAddBuildRequest(request));
        StartWait();
    }

    void AskToDismiss(HeroProperty hero, long buildSrl)
    {
        if (World.Current.Scenes.Find("UI Root") is not { } root)
            return;

        UIPopUpMessage.ShowMsgYesNo(root, Tables.GetString("建筑中存在英雄协助生产，回收后将取消生产状态！"), () =>
        {
            if (hero.State == HeroState.HERO_WORK)
                Server?.C2SHeroWork(new() { heroId = hero.NetSrl, buildingSrlId = buildSrl, type = 0 });
            SendEditBuildRequest(buildSrl, Recycle);
        });
    }
}
