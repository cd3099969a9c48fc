using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>False while the player is elsewhere: what changes at home then changes only in the state.</summary>
    static bool IsOwnHomeShown => State.HomeData is not null && State.HomeData == State.MyHomeData;

    protected override void OnProtoPlayerHomeLandResponse(PBCMD code, ProtoPlayerHomeLandResponse ret)
    {
        if (State is { MainPlayerData.IsFriendHome: true, HomeData: MyNetHomeLand visited } && visited.OwnerId == ret.playerId)
        {
            Follow(visited, ret.homeBuildings);
            visited.Scenery = ret.mapRes;
            visited.HostsMerchant ??= ret.blackmarketeer is { } guest ? new NetBlackMerchant(guest) : null;
            State.SharedSun = ret.sunAhead;
            return;
        }

        if (State.MapResReqData is not { } request)
        {
            MyLog.LogError($"OnProtoPlayerHomeLandResponse 收到了并未请求的地图信息 ： {ret.playerId}");
            return;
        }

        var isOwn = ret.playerId == State.MainPlayerData?.PlayerId;
        var home = new MyNetHomeLand(ret.playerId, isOwn ? ret.protectEndTime : 0);
        home.ResetBuildings(ret.homeBuildings);
        State.HomeData = home;
        if (isOwn)
        {
            home.Resume(State.MyHomeData);
            State.MyHomeData = home;
            State.FarmMapResource = new NetFarmMapResource(request.MapId, ret.mapRes);
            State.HomeBlackMerchant =
                ret.blackmarketeer is { } visit && new NetBlackMerchant(visit) is { IsCompleted: false } trader ? trader : null;
            if (ret.attackRecordList.FindLast(static record => record.attackType == NetHomeAttackRecords.Wave) is { } night)
                SmallTalk.Current.NoteNight(night, isMissed: true);
            State.HomeAttackRecords = ret.attackRecordList.Count > 0 ? new NetHomeAttackRecords(ret.attackRecordList) : null;
        }
        else
        {
            home.Scenery = ret.mapRes;
            home.HostsMerchant = ret.blackmarketeer is { } visit ? new NetBlackMerchant(visit) : null;
            State.SharedSun = ret.sunAhead;
            State.MainPlayerData?.OnVisitFriend();
        }
        LoadingSceneComponent.StartLoad(isOwn ? LocalData.DefaultHomeMapId : request.MapId, 0);
    }

    protected override void OnProtoHomeAddBuildResponse(PBCMD code, ProtoHomeAddBuildResponse ret)
    {
        EndWait();
        if (!ret.succ || ret.builds is not [var record, ..])
        {
            NetworkManager.Instance.DropItemCallbacks();
            ShowTip("txt_home_build_failed");
            return;
        }
        if (State.MyHomeData is not { } home || AddBuilding(home, record) is not { } build)
            return;

        State.NetAllTimeLimitGiftStateData?.CheckTrriggerCondition();
        if (home.TotalLuxury >= Tables.Globals.LuxuryNumberStartZombieWave)
            NetZWaveState.Explain();
        if (IsOwnHomeShown)
            State.FarmMapResource?.RemoveFarmForHomeBuild(build.CellId);
        HomeSceneContainer.EditUtils?.NoteBuilt(build);
        var edit = HomeSceneContainer.EditUtils is { IsActive: true } active && active.CreatedModel == build.ModelData ? active : null;
        if (edit is not null && build.ModelData.iType == NetHomeBuild.type_base)
            OfferNextPiece(edit, home, build);
        else
            EndPlacing(home);
        if (build.ModelData.iType is NetHomeBuild.type_defence or NetHomeBuild.type_decorate)
            edit?.OfferAnother(build);
        RunItemCallback(ret);
        if (build is NetHomeBuildDogHouse)
        {
            ShowTip(FormattableString.Invariant($"txt_dog_{build.BuildID}"));
            HomePetComponent.MoveIn(build.BuildSrl);
        }
        if (build is NetHomeBuildDriven)
        {
            build.PlayInteractiveSound();
            WelcomeRide(FormattableString.Invariant($"{build.BuildID}"));
        }
    }

    protected override void OnS2CClearedGround(PBCMD code, S2CClearedGround ret) => State.HomeData?.NoteCleared(ret.cells);

    protected override void OnProtoHomeMoveBuildResponse(PBCMD code, ProtoHomeMoveBuildResponse ret)
    {
        if (!ret.succ || ret.builds is not [var record, ..])
        {
            ShowTip("txt_home_move_failed");
        }
        else if (State.MyHomeData is { } home)
        {
            var oldCell = home.GetBuilding<NetHomeBuild>(record.buildSrl)?.CellId;
            if (home.UpdateBuildPosOri(record, out _) && IsOwnHomeShown && home.GetBuilding<NetHomeBuild>(record.buildSrl) is { } build)
            {
                if (oldCell is { } cell)
                    HomeSceneContainer.MoveBuild(build, cell);
                else
                    HomeSceneContainer.AddNewBuild(build);
                State.FarmMapResource?.RemoveFarmForHomeBuild(build.CellId);
                return;
            }
        }
        HomeSceneContainer.EditUtils?.QuitEditPosMode();
    }

    /// <summary>Only now does the old building go, so that a refusal leaves it standing.</summary>
    protected override void OnProtoHomeBuildLevelUpResponse(PBCMD code, ProtoHomeBuildLevelUpResponse ret)
    {
        if (!ret.succ || ret.builds is not [var record, ..])
        {
            ShowTip("txt_home_move_failed");
            HomeSceneContainer.EditUtils?.Deselect();
        }
        else if (State.MyHomeData is { } home)
        {
            var old = home.Contains(record.buildSrl) ? record.buildSrl : HomeSceneContainer.EditUtils?.UpgradedSrl ?? 0;
            var before = home.GetBuilding<NetHomeBuild>(old);
            DelBuilding(home, old);
            AddBuilding(home, record)?.Replaced = before;
            Post(UIMsg.MsgCode.RefreshInfraNeedItemCount);
        }
    }

    protected override void OnProtoHomeEditBuildResponse(PBCMD code, ProtoHomeEditBuildResponse ret)
    {
        var edit = HomeSceneContainer.EditUtils;
        var held = edit is { CurEditMode: HomeEditUtils.EditMode_Create } ? edit.CreatedModel : null;
        if ((State.HomeData ?? State.MyHomeData) is { } home)
            DelBuilding(home, ret.buildSrl);

        // Whoever puts up something in the place of another keeps it in hand.
        Post(held is null ? UIMsg.MsgCode.RefreshHomeBuildItemList : UIMsg.MsgCode.RefreshInfraNeedItemCount);
        edit?.GoOnAfter(ret.buildSrl, held);
    }

    protected override void OnAttackRobberyPlyaerHomeBuildingResponse(PBCMD code, AttackRobberyPlyaerHomeBuildingResponse ret)
    {
        RunItemCallback(ret);
        foreach (var hit in ret.attackResInfos)
        {
            HomeSceneContainer.OnUpdateBuildHp(hit.resId, hit.resHp);
            if (!HomeSceneContainer.NetBuildings.ContainsKey(hit.resId))
                State.HomeData?.DelBuilding(hit.resId);
        }
    }

    protected override void OnProtoMonsterAtkHomeDogResponse(PBCMD code, ProtoMonsterAtkHomeDogResponse ret) =>
        HomeSceneContainer.OnUpdateBuildHp(ret.dogBuildSrl, ret.curHp);

    /// <summary>Null when the home doesn't take it.</summary>
    static NetHomeBuild? AddBuilding(MyNetHomeLand home, ProtoHomeBuilding record)
    {
        if (!home.AddBuilding(record) || home.GetBuilding<NetHomeBuild>(record.buildSrl) is not { } build)
            return null;

        build.BuiltAt = Time.Real;
        if (home == State.HomeData)
            HomeSceneContainer.AddNewBuild(build);
        if (build.ModelData.iType == NetHomeBuild.type_base)
            PlaySound(PathDef.UISoundGroup.UISoundClipPath_Build);
        return build;
    }

    /// <summary>The host has built or mended while the player looks on, or one of his dogs has lain down, gone out or come back.</summary>
    static void Follow(MyNetHomeLand home, List<ProtoHomeBuilding> records)
    {
        var unchanged = records.Where(record => home.GetBuilding<NetHomeBuild>(record.buildSrl) is { } build
                && (build.BuildID, build.CellId, build.Orientation) == (record.buildId, record.buildPos, record.buildDir))
            .Select(record => record.buildSrl).ToHashSet();
        foreach (var build in home.lBuilds.Where(build => !unchanged.Contains(build.BuildSrl)).ToList())
            DelBuilding(home, build.BuildSrl);
        foreach (var record in records)
        {
            if (!unchanged.Contains(record.buildSrl))
                AddBuilding(home, record);
            else if (home.GetBuilding<NetHomeBuildBox>(record.buildSrl) is { } box && box.BoxColor != record.color)
                box.SetBuildBoxColor(record.color);
            else if (record.garageFunction is null)
                home.Refill(record);
            else if (home.GetBuilding<NetGarageData>(record.buildSrl)?.Follow(record.garageFunction) != true)
                continue;
            HomeSceneContainer.UpdateBuildState(record.buildSrl);
        }
    }

    static void DelBuilding(NetHomeLand home, long buildSrl)
    {
        home.DelBuilding(buildSrl);
        if (home == State.HomeData)
            HomeSceneContainer.DelBuild(buildSrl);
    }

    /// <summary>
    /// Floors and walls are laid one after the other while the material lasts, and until the last gap in the walls is closed.
    /// </summary>
    static void OfferNextPiece(HomeEditUtils edit, MyNetHomeLand home, NetHomeBuild last)
    {
        Post(UIMsg.MsgCode.RefreshInfraNeedItemCount);
        var next = DoorAfter(last) ?? WallAfter(last, edit) ?? last.ModelData;
        var lacking = Stores.FindLacking(HomeRules.ParseItems(next.sNeedItem));
        var isDone = home.IsMaxBuildAmount(next) || (ClosesHouse(last) && !edit.GoesOnReplacing(last));
        if (lacking.Count == 0 && !isDone)
        {
            edit.SetCreateBuildId(next.iBuildID, 0, 0);
            edit.EnterCreateMode(isNext: true);
            Post(UIMsg.MsgCode.RefreshHomeBuildItemList, next.iBuildID);
        }
        else
        {
            Post(UIMsg.MsgCode.CloseHomeBuildMenu);
            Post(UIMsg.MsgCode.ClearSelHomeBuildItem);
            edit.QuitCreateMode();

            // The details tell what is lacking. Once all is built they would only hide the plot.
            if (isDone)
                return;
            if (next == last.ModelData)
                ShowTip("txt_home_used_up", Tables.ListItems(lacking));
        }
        Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, new NetDrawingData(next.iBuildID, false, true, null));
    }

    /// <summary>The door of the same material for the last gap in the walls; null unless that is what comes next.</summary>
    static CSVHomeBuildModel? DoorAfter(NetHomeBuild wall)
    {
        if (!NetHomeBuild.IsWall(wall.ModelData) || HomeSceneContainer.Ground is not { } ground
            || ground.GetCell(wall.CellId) is not { } cell || !ground.LeavesGapForDoor(cell, wall.Orientation))
            return null;

        var door = Tables.HomeBuildModel.Values.FirstOrDefault(
            model => NetHomeBuild.IsDoor(model) && HomeRules.AreOfOneMaterial(model, wall.ModelData));
        if (door is not null && Stores.FindLacking(HomeRules.ParseItems(door.sNeedItem)) is { Count: > 0 } lacking)
            ShowTip("txt_home_gap_wants", Tables.ListItems(lacking));
        else
            ShowTip("txt_home_gap_for_door");
        return door;
    }

    /// <summary>The wall of the same material for the gaps that are left once there is a door; null unless that is what comes next.</summary>
    static CSVHomeBuildModel? WallAfter(NetHomeBuild door, HomeEditUtils edit) =>
        NetHomeBuild.IsDoor(door.ModelData) && !edit.GoesOnReplacing(door) && !ClosesHouse(door)
        ? Tables.HomeBuildModel.Values.FirstOrDefault(model => HomeRules.IsPlainWall(model) && HomeRules.AreOfOneMaterial(model, door.ModelData))
        : null;

    static bool ClosesHouse(NetHomeBuild wall) => NetHomeBuild.IsWall(wall.ModelData)
        && HomeSceneContainer.Ground is { } ground
        && ground.GetCell(wall.CellId) is { } cell
        && ground.IsRoomClosedBy(cell, wall.Orientation);

    static void EndPlacing(MyNetHomeLand home)
    {
        if (home.SignalTowerOpened)
            Post(UIMsg.MsgCode.FriendBuildingDone);
        if (home.ChatBuildOpened)
            Post(UIMsg.MsgCode.ChatBuildingDone);
        if (NetGuideInfo.HasShown(NetGuideConst.ShelterBtn))
            Post(UIMsg.MsgCode.OnGuideShowUI, new List<int> { NetGuideConst.ShelterBtn });
        Post(UIMsg.MsgCode.RefreshHomeBuildItemList);
        Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel);
    }
}
