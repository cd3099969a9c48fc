using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows a home that the player raids: walls can be broken, and the damage done lets the dogs loose, one by one.</summary>
public sealed class RobHomeContainer : HomeContainer
{
    /// <summary>With less life a dog stays where he is in the row.</summary>
    const int LeastLife = 2;
    const float HalfTurn = 180;

    /// <summary>The kennels whose dogs are still in, the next to come first.</summary>
    readonly List<HomeNetBuildPropRobDogHouse> mlAttackDogBuilds = [];
    readonly List<WallAttackInfo> mlAttackedWalls = [];

    /// <summary>The comfort that was broken or opened since the last dog came.</summary>
    int mDestroiedLuxury;

    static LocalData Tables => LocalData.Instance;

    public override void Fill(NetHomeLand home)
    {
        PathService.Current.Costs = new SnareCost();
        base.Fill(home);
    }

    /// <summary>Eaves reach over the wall and whoever works at it.</summary>
    protected override bool AreRoofsInWay =>
        mCachedFocus is RobHomeWall { Info: var wall } && wall.CurHP < wall.ModelData.iMaxHP || base.AreRoofsInWay;

    public override void ClearScene()
    {
        PathService.Current.Costs = null;
        base.ClearScene();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        SendAttackWall();
        mlAttackedWalls.Clear();
        if ((NetData.Instance.HomeData as RobNetHomeLand)?.GetRobberyPlyaerHomeUploadItemRequest() is { } report)
            NetworkManager.Instance.MapProxy?.RobberyPlyaerHomeUploadItemRequest(report);
    }

    public override void OnAttackBuild(int skillId, long srl)
    {
        if (NetBuildings.GetValueOrDefault(srl) is HomeNetBuildPropRobWall)
            mlAttackedWalls.Add(new WallAttackInfo(skillId, srl));
    }

    public override void OnUpdateBuildHp(long srl, int hp)
    {
        switch (NetBuildings.GetValueOrDefault(srl))
        {
            case HomeNetBuildPropRobWall wall:
                wall.OnAttacked(hp);
                Post(UIMsg.MsgCode.UpdateMonsterHp, new UICharacterData(wall.UnitSrl, wall.CurHP, wall.ModelData.iMaxHP));
                if (hp >= 1)
                    break;

                if (mCachedFocus is RobHomeWall focus && focus.Info == wall)
                    mCachedFocus = null;
                DelBuild(srl);
                OnDestroyLuxury(wall.ModelData.iLuxury);
                break;
            case HomeNetBuildPropRobDogHouse { PetProperty: { } dog }:
                dog.OnNetDamaged(hp);
                break;
            case not null:
                MyLog.LogError($"Home OnAttackBuild invalid attacked type : {srl}");
                break;
        }
    }

    public override void OnOpenRobBox(long buildSrl)
    {
        if (NetBuildings.TryGetValue(buildSrl, out var box))
            OnDestroyLuxury(box.ModelData.iLuxury);
    }

    protected override HomeNetBuildProp MakeProp(NetHomeBuild data) =>
        NetHomeBuild.IsWall(data.ModelData) ? new HomeNetBuildPropRobWall(data, data.ModelData.iMaxHP)
        : data.ModelData.iFunctionType == NetHomeBuild.Functype_DogHouse ? InsertDogHouse(new HomeNetBuildPropRobDogHouse(data))
        : base.MakeProp(data);

    protected override HomeUnit AddUnit(SceneObject item, HomeBuildPropBase info) => info.ModelData switch
    {
        var model when NetHomeBuild.IsWall(model) => item.Add<HomeUnitRobWall>(),
        { iFunctionType: NetHomeBuild.Functype_Trap } => item.Add<HomeUnitTrap>(),
        { iFunctionType: NetHomeBuild.functype_box } => item.Add<HomeUnitRobBox>(),
        { iFunctionType: NetHomeBuild.Functype_Mine } => item.Add<HomeUnitMine>(),
        { iFunctionType: NetHomeBuild.Functype_Fence } => item.Add<HomeUnitFence>(),
        _ => base.AddUnit(item, info),
    };

    /// <summary>
    /// Indoors what stands on the cell comes first. Otherwise it is the nearest wall, unless the thing is nearer, or the player faces one on
    /// the next cell that holds something.
    /// </summary>
    protected override void InnerUpdateFocus(Vector3 pos)
    {
        var cell = Ground.GetCell(pos, out var isOutside);
        var (wall, middle, distance) = NearestWall(cell, pos);
        var building = NetBuildings.GetValueOrDefault(cell.UtilSrl);
        if (building is { ModelData.iFunctionType: not NetHomeBuild.functype_normal }
            && (cell.FloorSrl > 0 || pos.HorizonDistance(building.Center) < distance))
        {
            // From beyond the home he only goes on with what he has begun.
            mCachedFocus = isOutside && mCachedFocus != building ? null : building;
            return;
        }

        var beside = isOutside || building is not null
            ? null
            : BuildingBeside(pos, cell, static thing => RobNetHomeLand.ShowsSomething(thing.BuildInfo));
        if (wall is null || (beside is not null && Attention.DistanceTo(beside, pos) < Attention.DistanceTo(middle, pos)))
            mCachedFocus = beside;
        else if ((mCachedFocus as RobHomeWall)?.Info != wall)
            mCachedFocus = new RobHomeWall(middle, wall);
    }

    /// <summary>The wall of a cell to which the player is nearest, and how far he is from it; null without any.</summary>
    (HomeNetBuildProp? Wall, Vector3 Middle, float Distance) NearestWall(HomeCell cell, Vector3 pos)
    {
        var nearest = (Wall: default(HomeNetBuildProp), Middle: default(Vector3), Distance: float.MaxValue);
        foreach (var side in Sides)
        {
            var serial = cell.WallAt(side);
            if (GetUnit<HomeUnit>(serial) is not { } unit)
                continue;

            var wall = NetBuildings[serial];
            var middle = unit.mBound.Center;
            var runsNorth = wall.Orientation is NetHomeBuild.ori_left or NetHomeBuild.ori_right;
            var distance = MathF.Abs(runsNorth ? pos.X - middle.X : pos.Z - middle.Z);
            if (distance < nearest.Distance)
                nearest = (wall, middle with { Y = wall.Center.Y }, distance);
        }

        return nearest;
    }

    /// <summary>The dog that is roused by the least damage comes first.</summary>
    HomeNetBuildPropRobDogHouse InsertDogHouse(HomeNetBuildPropRobDogHouse house)
    {
        var patience = (house.BuildInfo as NetHomeBuildDogHouse)?.DogHouseData?.iLuxury;
        var place = mlAttackDogBuilds.FindIndex(other =>
            other.BuildInfo is NetHomeBuildDogHouse { CurLife: >= LeastLife, DogHouseData: { } row } && row.iLuxury > patience);
        mlAttackDogBuilds.Insert(place < 0 ? mlAttackDogBuilds.Count : place, house);
        return house;
    }

    void OnDestroyLuxury(int luxury)
    {
        mDestroiedLuxury += luxury;
        if (mlAttackDogBuilds is not [var house, ..])
            return;

        if (!Tables.HomeBuildDogHouse.TryGetValue(house.BuildID, out var row))
        {
            MyLog.LogError($"狗窝表数据出错 ： {house.BuildID}");
            return;
        }

        if (mDestroiedLuxury < row.iLuxury)
            return;

        mlAttackDogBuilds.RemoveAt(0);
        mDestroiedLuxury = 0;
        if (!Tables.MonsterGenerator.ContainsKey(row.iMonsterID))
            return;

        var guard = new RobHomePetProperty(house.BuildSrl, row.iMonsterID, null, PlayerMotionState.Stand);
        var dog = CharacterSpawner.SpawnHomePet(guard, house.Center, Rotation.Yaw(HalfTurn) * house.Rotation, true);
        house.AttachProperty(guard);
        Post(UIMsg.MsgCode.AddCharacterIcon, dog.Srl);
    }

    /// <summary>Reports the walls that were hit in one frame. The first hit alone tells the tool.</summary>
    void SendAttackWall()
    {
        if (mlAttackedWalls is not [var first, ..] || NetData.Instance.MainPlayerData is not { } player
            || !NetBuildings.TryGetValue(first.BuildSrl, out var wall))
            return;

        if (player.GetLifeWeapon(ToolsOf(wall, first.SkillId, player.RoleType)) is not { } tool)
            return;

        var isOther = player.GetEquipSlot(NetEquipmentSlot.weapon) is { } hand && hand.WearingItem != tool;
        var request = new AttackRobberyPlyaerHomeBuildingRequest { weaponItemSrl = isOther ? tool.ItemSrl : 0, isLife = true };
        request.buildSrl.AddRange(mlAttackedWalls.Select(hit => hit.BuildSrl));
        Report(request, new WeaponDurabilityCallback(tool.ItemSrl, true, wall.ModelData.iDurabilityCoefficient));
    }

    static List<int> ToolsOf(HomeNetBuildProp wall, int skillId, int role) => wall.ModelData.iListUseWeaponId.FindAll(id =>
        Tables.Weapon.TryGetValue(id, out var tool) && (tool.GetAtkSkillId(role) == skillId || tool.GetLifeSkillId(role) == skillId));

    static void Report(AttackRobberyPlyaerHomeBuildingRequest request, WeaponDurabilityCallback wear) =>
        NetworkManager.Instance.Ask<AttackRobberyPlyaerHomeBuildingResponse>(
            wear, server => server.AttackRobberyPlyaerHomeBuildingRequest(request));

    readonly record struct WallAttackInfo(int SkillId, long BuildSrl);
}
