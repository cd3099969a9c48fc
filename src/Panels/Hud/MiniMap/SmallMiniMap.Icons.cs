using CSV;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class SmallMiniMap
{
    // Depths above the layer's own. Points lie by their kind from the first depth on.
    const int HomeFloorDepth = 1;
    const int HomeInfraDepth = 2;
    const int HomeUtilDepth = 3;
    const int FirstFarmDepth = 5;

    /// <summary>The player and his friends lie above all others, however many have come.</summary>
    const int PlayersDepth = 800;

    /// <summary>The picture of what lies on the ground.</summary>
    const string Bag = "backpack";

    /// <summary>The picture of a chest, which somebody great leaves as well.</summary>
    const string Chest = "map_chest";

    /// <summary>The signs of a clan's buildings, as above the fight for them, from <see cref="NetClanBuilds.Func_Main"/> on.</summary>
    static readonly string[] clanSigns = ["flag", "crossed-swords", "shield", "cardboard-box"];

    /// <summary>Each mark that moves lies above the one before.</summary>
    int _Depth;

    static NetFarmMapResource? Map => State.FarmMapResource;

    int NextDepth => _Depth = Math.Min(_Depth + 1, TopDepth - 1);

    int TopDepth => _IconWidget.Depth + PlayersDepth;

    /// <summary>Null for what is no character, or is on nobody's side.</summary>
    static ICharacterUnit? CharacterOf(int srl) =>
        SceneUnitContainer.GetUnit(srl) is CharacterCombat { CProperty.Faction: not EFaction.None } unit ? unit : null;

    static string SignOf(SharedChest chest) =>
        (chest.IsOpened ? chest.CollectData?.sOpenMiniMapIcon : chest.CollectData?.sMiniMapIcon) ?? "";

    void AddIcons(CSVMapConfig map)
    {
        var isHome = map.iMapType is MapTypes.HomeMap or MapTypes.NpcHomeMap;
        if (isHome)
            AddAllBuildIcons();
        AddFarmIcons(isHome);
        AddAllMonsterIcons();
        if (!isHome)
            AddDeadNpcPlayer();
        if (map.IsMultiPlayerMap())
            AddBattleMapIcons();
        if (map.iMapType == MapTypes.ClanActivity)
            AddClanIcons();
        AddRoomBlock();
        if (map.iMapType is not (MapTypes.HomeMap or MapTypes.FieldSyncMap))
            AddPlayerCar();
        AddCharacterIcons();
        AddFriendNpcIcons();
    }

    void AddOrChange(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.AddMiniMapMonsterBox, FarmNetMonsterProperty monster):
                AddMonsterIcons(monster);
                break;
            case (UIMsg.MsgCode.AddMiniMapMonsterBox, long serial)
                when Map?.GetFarmResProperty<FarmNetMonsterProperty>(serial) is { } monster:
                AddMonsterIcons(monster);
                break;
            case (UIMsg.MsgCode.AddMiniMapBuild, HomeBuildPropBase building):
                AddOneBuildIcons(building);
                break;
            case (UIMsg.MsgCode.ChangeMiniMapBuildPos, long serial):
                ChangeBuildPos(serial);
                break;
            case (UIMsg.MsgCode.AddNpcPlayerIcon, BattleNpcProperty stranger):
                AddCharacter(CharacterOf(stranger.UnitSrl), stranger.NpcData?.sMiniMapIcon);
                break;
            case (UIMsg.MsgCode.ChangeNpcPlayerIcon, BattleNpcProperty stranger):
                ChangeIcon(stranger.UnitSrl, stranger.NpcData?.sDeadMiniMapIcon ?? "");
                break;
            case (UIMsg.MsgCode.AddSyncChestIcon, int srl):
                AddOneBattleChestIcon(srl);
                AddHeaps();
                break;
            case (UIMsg.MsgCode.AddCharacterIcon, int srl):
                AddBattlePlayerIcon(SceneUnitContainer.GetUnit<CharacterCombat>(srl));
                break;
            case (UIMsg.MsgCode.UpdateMiniMapIcon, NetFarmResProperty point):
                Refresh(point);
                break;
            case (UIMsg.MsgCode.UpdateMiniMapIcon, SharedChest chest):
                Refresh(chest);
                break;
        }
    }

    /// <summary>Keeps and places a new mark.</summary>
    void Keep(int srl, MiniMapIcon icon, string? sign, bool moves, bool hasOwnSize = true)
    {
        _AllIcons.Add(srl, icon);
        icon.ChangeIcon(sign ?? "", hasOwnSize);
        icon.Update(_MapCenter, PixelRate, _ViewDegree);
        if (moves)
            _UpdateIconList.Add(srl);
    }

    void AddCharacter(IModelUnit? unit, string? sign, bool moves = true, int? depth = null)
    {
        if (unit is not null && !_AllIcons.ContainsKey(unit.Srl))
            Keep(unit.Srl, new MonsterMiniMapIcon(unit, Layer, depth ?? NextDepth), sign, moves);
    }

    void AddPoint(IModelUnit unit, CSVMapCollectPoint row, string sign)
    {
        if (sign != "" && !_AllIcons.ContainsKey(unit.Srl))
            Keep(unit.Srl, new FarmMiniMapIcon(unit, Layer, _Depth + _IconWidget.Depth + FirstFarmDepth + row.iCollectType), sign, false);
    }

    void AddAllBuildIcons()
    {
        foreach (var building in State.HomeData?.lBuilds ?? [])
        {
            if (HomeSceneContainer.NetBuildings.TryGetValue(building.BuildSrl, out var shown))
                AddOneBuildIcons(shown);
        }
    }

    /// <summary>Somebody else's traps and mines stay his secret.</summary>
    void AddOneBuildIcons(HomeBuildPropBase building)
    {
        var isOwn = State.HomeData?.IsMyHome ?? true;
        if (building.ModelData is not { sMiniMapIcon: not "" } model || _AllIcons.ContainsKey(building.UnitSrl)
            || (!isOwn && model.iFunctionType is NetHomeBuild.Functype_Trap or NetHomeBuild.Functype_Mine))
            return;

        var depth = NetHomeBuild.IsFloor(model) ? HomeFloorDepth : model.iType == NetHomeBuild.type_base ? HomeInfraDepth : HomeUtilDepth;
        var icon = new BuildMiniMapIcon(building, Layer, _IconWidget.Depth + depth);
        Keep(building.UnitSrl, icon, model.sMiniMapIcon, !isOwn && !icon.IsFloor);
        Pose(icon);
    }

    void ChangeBuildPos(long serial)
    {
        if (HomeSceneContainer.NetBuildings.GetValueOrDefault(serial) is not { } building
            || _AllIcons.GetValueOrDefault(building.UnitSrl) is not BuildMiniMapIcon icon)
            return;

        icon.ChangeCenterPos(building.Center);
        Pose(icon);
    }

    void Pose(BuildMiniMapIcon icon) => icon.InitPose(_MapCenter, PixelRate, icon.IsUpright ? _ViewDegree : 0);

    void AddFarmIcons(bool skipsDone)
    {
        foreach (var point in Map?.FarmAllUnits.OfType<NetFarmResProperty>().Where(point => !(skipsDone && point.IsDone)) ?? [])
            AddFarmIcons(point);
        AddCharacter(SceneUnitContainer.GetUnit(Map?.HuntingDogInfo?.UnitSrl ?? 0), PathDef.MiniMapIconFriend);
    }

    void AddFarmIcons(NetFarmResProperty point)
    {
        if (SceneUnitContainer.GetUnit(point.UnitSrl) is not FarmResUnit unit || point.CollectData is not { } row)
            return;

        if (unit.IsShowMiniMapIcon)
            AddPoint(unit, row, SignOf(point, row, !unit.IsAlive));
        else
            RemoveIcon(unit.Srl);
    }

    void Refresh(NetFarmResProperty point)
    {
        if (!_AllIcons.ContainsKey(point.UnitSrl))
            AddFarmIcons(point);
        else if (point.CollectData is { } row)
            ChangeIcon(point.UnitSrl, SignOf(point, row, point.IsDone));
    }

    /// <summary>Where wood or stones have been fetched there is nothing to go for until more lie there.</summary>
    void Refresh(SharedChest chest)
    {
        var sign = SignOf(chest);
        if (sign == "")
            RemoveIcon(chest.Srl);
        else if (_AllIcons.ContainsKey(chest.Srl))
            ChangeIcon(chest.Srl, sign);
        else
            AddOneBattleChestIcon(chest.Srl);
    }

    /// <summary>A chest in which somebody has left something is still worth the way.</summary>
    static string SignOf(NetFarmResProperty point, CSVMapCollectPoint row, bool isDone) =>
        isDone && row.sOpenMiniMapIcon != "" && Map?.GetFarmInMapBox(point.ResSrl) is not MapChest { Empty: false }
            ? row.sOpenMiniMapIcon
            : row.sMiniMapIcon;

    void AddAllMonsterIcons()
    {
        foreach (var monster in Map?.FarmAllUnits.OfType<FarmNetMonsterProperty>() ?? [])
            AddMonsterIcons(monster);
        InsertNpcIcon();
    }

    /// <summary>Of the dead only those are shown who have something to take: where it lies, also when they themselves are gone.</summary>
    void AddMonsterIcons(FarmNetMonsterProperty monster)
    {
        var unit = SceneUnitContainer.GetUnit<MonsterComponent>(monster.UnitSrl);
        var row = monster.CsvGenerator;
        if (!monster.IsDone)
            AddCharacter(CharacterOf(unit?.Srl ?? 0), row?.sMiniMapIcon, row is not null);
        else if (Map?.GetFarmInMapBox(monster.ResSrl) is not { Empty: false, Center: var place } box)
            RemoveIcon(monster.UnitSrl);
        else if (!_AllIcons.ContainsKey(monster.UnitSrl))
            Keep(
                monster.UnitSrl,
                new NpcBuildMiniMapIcon(unit, Layer, NextDepth, place),
                box is ResBag { IsGreat: true } ? Chest : row?.sDeadMiniMapIcon,
                false);
    }

    void InsertNpcIcon() => AddBattlePlayerIcon(SceneUnitContainer.GetUnit<ICharacterUnit>(Map?.NpcEvent?.NpcProperty?.UnitSrl ?? 0));

    void AddDeadNpcPlayer()
    {
        foreach (var stranger in Map?.mNpcPlayerUnits.Values.Where(stranger => stranger.IsDone && !Map.IsMapBoxEmpty(stranger.ResId)) ?? [])
            AddCharacter(CharacterOf(stranger.UnitSrl), stranger.NpcData?.sDeadMiniMapIcon, false);
    }

    void AddBattleMapIcons()
    {
        if (NetworkManager.Instance.BattleProxy is null)
            return;

        foreach (var serial in UdpUnitWrapper.Net2ChestBasicInfo.Keys)
            AddOneBattleChestIcon(NetUnitMapping.GetUnitSrl(serial));
        AddHeaps();
        foreach (var serial in UdpUnitWrapper.Net2MonsterBasicInfo.Keys)
            AddBattlePlayerIcon(SceneUnitContainer.GetUnit<ICharacterUnit>(NetUnitMapping.GetUnitSrl(serial)));
    }

    /// <summary>Whoever reads that a building is about to fall finds it.</summary>
    void AddClanIcons()
    {
        foreach (var building in State.ClanBuilds?.lBuilds ?? [])
        {
            if (SceneUnitContainer.GetUnit<ClanBuildUnit>(building.SceneUnitSrl) is { } unit && !_AllIcons.ContainsKey(unit.Srl))
                Keep(unit.Srl, new FarmMiniMapIcon(unit, Layer, NextDepth), clanSigns[building.Data.iFuncID - NetClanBuilds.Func_Main], false);
        }
    }

    void AddOneBattleChestIcon(int srl)
    {
        if (SceneUnitContainer.GetUnit(srl) is BattleChestUnit { CollectData: { } row } chest)
            AddPoint(chest, row, SignOf(chest));
    }

    /// <summary>Marks what lies about where players share the ground: what they have lost, or laid down for each other. A heap has one mark.</summary>
    void AddHeaps()
    {
        const float Spread = 3;
        foreach (var drop in UdpUnitWrapper.Drops)
        {
            if (!_AllIcons.Values.Any(icon => icon.Unit is BattleDropItemUnit other && other.Place.HorizonDistance(drop.Place) < Spread))
                Keep(drop.Srl, new FarmMiniMapIcon(drop, Layer, TopDepth), Bag, false);
        }
    }

    void AddBattlePlayerIcon(ICharacterUnit? unit, int? depth = null) => AddCharacter(unit, unit switch
    {
        NetPawn { IsPlayersFriend: true } => PathDef.MiniMapIconKnown,
        { CProperty.Faction: EFaction.Player } => PathDef.MiniMapIconFriend,
        _ => PathDef.MiniMapIconEnemy,
    }, true, depth);

    void AddRoomBlock()
    {
        foreach (var room in FarmResUtil.GetAllRooms()
            .Where(room => room is { Opened: false, IsSeen: false } && !_AllRoomBlocks.ContainsKey(room.Object.Id)))
        {
            // A block hides what waits in the room.
            if (_Border?.AddBlackRoom(room.RoomBound, _MapCenter, room.Name, TopDepth - 1) is { } block)
                _AllRoomBlocks.Add(room.Object.Id, block);
        }
    }

    void AddPlayerCar()
    {
        if (State.MainPlayerData is not { MyMountId: >= 1 and var mount } || State.MyHomeData?.GetBuildMount(mount) is not { } vehicle
            || SceneUnitContainer.GetUnit(vehicle.UnitSrl) is not HomeUnit unit || _AllIcons.ContainsKey(unit.Srl)
            || SignIn(LocalData.Instance.ItemAll.GetValueOrDefault(vehicle.BuildID)?.sProductIcon) is not { } sign)
            return;

        Keep(unit.Srl, new FarmMiniMapIcon(unit, Layer, NextDepth), sign, false, vehicle is not NetHomeBuildBike);
    }

    /// <summary>A wreck is looked for, too, for its luggage.</summary>
    void AddVehicle(ChariotComponent car)
    {
        if (!_AllIcons.ContainsKey(car.Srl))
            Keep(car.Srl, new FarmMiniMapIcon(car, Layer, TopDepth), SignIn(car.Property.Data.sBodyUI), true);
    }

    /// <summary>The name of a picture without its folders; null where there are none.</summary>
    static string? SignIn(string? path) =>
        path?.LastIndexOf('/') is > 0 and var slash && !path.EndsWith('/') ? path[(slash + 1)..] : null;

    void AddCharacterIcons()
    {
        foreach (var unit in SceneUnitContainer.Players.OfType<CharacterCombat>().Where(unit => unit is not SkillCasterUnit))
        {
            if (unit is ChariotComponent car)
                AddVehicle(car);
            else if (unit is not { IsVisible: true, IsAlive: true })
                RemoveIcon(unit.Srl);
            else if (_AllIcons.ContainsKey(unit.Srl) || CharacterOf(unit.Srl) is null)
                continue;
            else if (unit is MainPlayerComponent)
                Keep(unit.Srl, new PlayerMiniMapIcon(unit, Layer, TopDepth + 1), null, true);
            else if (unit.CProperty is HomePetProperty pet)
                AddCharacter(unit, pet.CsvGenerator?.sMiniMapIcon, true, TopDepth);
            else if (unit.CProperty is NetPawnProperty)
                AddBattlePlayerIcon(unit, TopDepth);
        }
    }

    void AddFriendNpcIcons()
    {
        foreach (var friend in SceneUnitContainer.FriendPlayers.OfType<AIDriveFriendNpc>())
            AddCharacter(CharacterOf(friend.Srl), PathDef.MiniMapIconFriend, true, TopDepth);
    }
}
