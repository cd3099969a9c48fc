using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetFarmMapResource : IGroundFocusProvider
{
    /// <summary>Metres from which the dead can be searched.</summary>
    const float LootReach = 2;

    /// <summary>Metres from a sack at which the ground may be closed, as beside a bed.</summary>
    const float ArmsLength = 1;

    /// <summary>Metres from which a player means what the fallen have left, and steps up to it.</summary>
    const float StepsAway = 4;

    /// <summary>Metres by which the way there may be longer.</summary>
    const float WayRound = 2;

    /// <summary>Metres from the border at which lies what would fall beyond it, and as many again from where that is reached.</summary>
    const float OffBorder = 1.5f;

    /// <summary>Metres within which a player at home sees what the fallen have left rather than his benches.</summary>
    public const float SackInSight = 7;

    /// <summary>Metres within which auto mode goes for what the fallen have left.</summary>
    public const float SackRange = 15;

    /// <summary>The serials of the boxes that are reached from each ground cell.</summary>
    public Dictionary<int, List<long>> mCollectableCells { get; } = [];

    public Dictionary<long, NetFarmInMapBox> mCollectableRes { get; } = [];

    /// <summary>What is known to lie in boxes that don't exist yet.</summary>
    public Dictionary<long, ProtoMapResItemUpdateResponse> mPendingDropBag { get; } = [];

    /// <summary>Whether the player has to step up to one of the fallen to search him.</summary>
    public static bool IsStepsAway(NetFarmInMapBox sack, Vector3 from) =>
        sack is ResBag or NpcPlayerBag && sack.Center.HorizonDistance(from) > LootReach;

    public NetFarmInMapBox? GetFarmInMapBox(long srl) => mCollectableRes.GetValueOrDefault(srl);

    public bool IsMapBoxEmpty(long srl) => GetFarmInMapBox(srl)?.Empty ?? true;

    public NetItem? GetMapBoxItem(long srl, long itemSrl) => GetFarmInMapBox(srl)?.GetItem<NetItem>(itemSrl);

    public NetItem? GetMapBoxItemByIdx(long srl, int idx) => GetFarmInMapBox(srl)?.GetItemByIdx(idx);

    public NetItem? GetMapBoxItemById(long srl, int itemId) => GetFarmInMapBox(srl)?.GetUsableItem(itemId);

    public void MapBoxItemExchange(long srl, int from, int to) => GetFarmInMapBox(srl)?.ItemExchange(from, to);

    public void MapBoxReserveLoc(long srl, int idx) => GetFarmInMapBox(srl)?.ResverEmptyLoc(idx);

    public bool IsItemIndexDirty(long srl) => GetFarmInMapBox(srl)?.IsDirty ?? false;

    public ProtoSequenceInventoryRequest? CreateSequenceMapBoxRequest(long srl)
    {
        if (GetFarmInMapBox(srl)?.CreateSequenceRequest() is not { } request)
            return null;

        request.inventoryType = (int)InventoryTypes.MapBox;
        request.resId = srl;
        return request;
    }

    /// <summary>A box, a door or the person of a finished event, whichever the player means.</summary>
    public bool GetGroundFuncAttr(bool isAuto, long perferSrl, Vector3 curPos, out IGroundFocus? focus)
    {
        focus = null;
        if (isAuto)
            return false;

        var cell = CellAt(curPos);
        focus = Attention.Nearer(NearestBox(curPos, Attention.DistanceTo), SackStepsAway(cell, curPos), curPos);

        // Whoever has looked into a sack that lies before a door wants to go on, unless he turns to the sack and not to the door.
        if (FarmResUtil.CheckDoorFunc(cell, out var door))
            focus = focus is NetFarmInMapBox { IsLeft: true } && (Attention.Faces(door!, curPos) || !Attention.Faces(focus, curPos))
                ? door
                : Attention.Nearer(door, focus, curPos);
        if (NpcEvent is { IsCompleted: true, IsItemTook: false } done && Vector3.Distance(curPos, done.Center) < done.Radius)
            focus = Attention.Nearer(done, focus, curPos);
        return focus is not null;
    }

    /// <param name="pos">Where its loot lies.</param>
    public void OnMonsterDead(Vector3 pos, INetFarmMapUnit? dead)
    {
        if (dead is null)
            return;

        NpcEvent?.OnFarmMapMonsterDead(dead.ResSrl);
        if (!mAllUnits.ContainsKey(dead.ResSrl))
            return;

        var reach = CellsIn(LootReach);
        var isGreat = dead is MonsterProperty { IsGreat: true };
        var place = isGreat ? BesidePlayer(InTheOpen(pos)) : InTheOpen(pos);
        var isFilled = Lay(new ResBag(place, reach * 0.5f, dead.ResSrl) { IsGreat = isGreat }, reach);
        mAllUnits.Remove(dead.ResSrl);
        if (isFilled)
        {
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
            return;
        }

        (dead as FarmNetMonsterProperty)?.ChangeState(true);
        Post(UIMsg.MsgCode.RemoveMiniMapIcon, dead.UnitSrl);
    }

    /// <summary>
    /// The nearest of the fallen near a player whom he hasn't searched yet and can walk to; null for none, or while his bags are full. What somebody
    /// great has left he opens himself.
    /// </summary>
    public ResBag? FindSack(Vector3 from, float metres = SackRange)
    {
        if (!HasRoom)
            return null;

        ResBag? nearest = null;
        foreach (var box in mCollectableRes.Values)
        {
            var distance = box.Center.HorizonDistance(from);
            if (distance >= metres || box is not ResBag { IsReady: true, IsLeft: false, IsGreat: false } sack || !FarmResUtil.IsOpen(from, sack))
                continue;

            nearest = sack;
            metres = distance;
        }

        return nearest;
    }

    /// <summary>
    /// The same for auto mode, wherever it lies: what somebody great has left, too, and last what others stand beside.
    /// </summary>
    public ResBag? FindSackInPeace(Vector3 from) => HasRoom
        ? mCollectableRes.Values.OfType<ResBag>().Where(sack => sack is { IsReady: true, IsLeft: false } && FarmResUtil.IsOpen(from, sack))
            .MinBy(sack => FarmResUtil.DistanceInPeace(from, sack.Center))
        : null;

    /// <summary>Of the boxes that are reached from a place the nearest, whichever a player who stands there would mean; null for none.</summary>
    public NetFarmInMapBox? FindBox(Vector3 place) => NearestBox(place, static (box, from) => box.Center.HorizonDistance(from));

    /// <summary>The nearest chest within some metres that nobody has emptied and a player can walk to; null for none.</summary>
    public MapChest? FindChest(Vector3 from, float metres) => mCollectableRes.Values.OfType<MapChest>()
        .Where(chest => chest is { IsEmptied: false, IsLeft: false, IsLever: false } && chest.Center.HorizonDistance(from) < metres
            && FarmResUtil.IsOpen(from, chest))
        .MinBy(chest => chest.Center.HorizonDistance(from));

    /// <summary>Somebody great has left something within some metres into which the player hasn't looked yet.</summary>
    public bool IsGreatLootNear(Vector3 from, float metres) => mCollectableRes.Values.Any(
        box => box is ResBag { IsGreat: true, IsReady: true, IsLeft: false } && box.Center.HorizonDistance(from) < metres);

    /// <summary>The nearest thing within some metres that the player has looked into without taking all, and can walk to; null for none.</summary>
    public NetFarmInMapBox? FindLeft(Vector3 from, float metres) => mCollectableRes.Values
        .Where(box => box is { IsLeft: true, IsReady: true, Empty: false } && box.Center.HorizonDistance(from) < metres
            && FarmResUtil.IsOpen(from, box))
        .MinBy(box => box.Center.HorizonDistance(from));

    public void OnMapChestOpen(Vector3 pos, NetFarmResProperty prop)
    {
        if (prop.CollectData is not { } chest || !mAllUnits.ContainsKey(prop.ResSrl))
            return;

        var reach = CellsIn(chest.fItemActiveRange);
        if (Lay(new MapChest(pos, reach * GroundAttrs.CellSize, prop.ResSrl, chest.iAddGrid), reach))
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        ShowContent(prop.ResSrl);
    }

    /// <summary>A chest has been run over, and lies elsewhere.</summary>
    public void OnMapChestMoved(Vector3 pos, NetFarmResProperty prop)
    {
        prop.SpawnPos = pos;
        if (prop.CollectData is { } row && GetFarmInMapBox(prop.ResSrl) is MapChest chest)
        {
            chest.MoveTo(pos);
            chest.OccupiedCells.Clear();
            InsertGroundFocus(prop.ResSrl, chest, pos, CellsIn(row.fItemActiveRange));
        }

        Post(UIMsg.MsgCode.UpdateMiniMapIcon, prop);
    }

    public void OnNpcPlayerDead(Vector3 pos, BattleNpcProperty dead)
    {
        if (!mNpcPlayerUnits.ContainsKey(dead.ResId))
            return;

        var reach = CellsIn(LootReach);
        var bag = new NpcPlayerBag(InTheOpen(pos), reach * GroundAttrs.CellSize, dead.ResId);

        // The loot may have come before the person fell, and lies in the bag that he had from the start.
        foreach (var item in GetFarmInMapBox(dead.ResId)?.Items.ToArray() ?? [])
            bag.UpdateItems(item);
        var isFilled = Lay(bag, reach) || !bag.Empty;
        if (!dead.IsDone)
            Post(UIMsg.MsgCode.ChangeNpcPlayerIcon, dead);
        if (isFilled)
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>What has brought the player over the valley, and waits for him here; null when he came on foot, or drives himself.</summary>
    public MapCar? Mount => mCollectableRes.Values.OfType<MapCar>().FirstOrDefault();

    /// <param name="radius">In ground cells.</param>
    public void InitMyCar(MapCar box, Vector3 startPos, int radius, long buildSrl)
    {
        box.UpdateCenter(startPos, radius * GroundAttrs.CellSize);
        mCollectableRes[buildSrl] = box;
        InsertGroundFocus(buildSrl, box, startPos, radius);
    }

    public void PostExchangeNpcSpawned(NpcExchangeProperty property) =>
        InsertGroundFocus(property.ResSrl, property, property.Center, CellsIn(property.Radius));

    /// <summary>What somebody has left behind disappears from the small map when it is empty.</summary>
    void ForgetSign(long emptied)
    {
        var unit = GetNpcPlayer(emptied) is { IsDone: true } stranger ? stranger.UnitSrl : GetFarmResProperty<FarmNetMonsterProperty>(emptied)?.UnitSrl;
        if (unit is not null)
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit);
    }

    void ShowContent(long chest)
    {
        if (GetFarmResProperty<NetFarmResProperty>(chest) is not { } point)
            return;

        SceneUnitContainer.GetUnit<FarmResUnit>(point.UnitSrl)?.ShowContent();
        Post(UIMsg.MsgCode.UpdateMiniMapIcon, point);
    }

    /// <summary>What somebody leaves in a bush would never be found: it lies before that.</summary>
    static Vector3 InTheOpen(Vector3 place)
    {
        var inland = Inland(place);
        return Foreground.FindClearing(inland, PlayersSide(inland));
    }

    /// <summary>Nobody stands in a trunk: it is set down an arm's length from the player, where the ground is free.</summary>
    static Vector3 BesidePlayer(Vector3 place)
    {
        const float Arm = 1.3f;
        const int Ways = 8;
        if (SceneUnitContainer.MainPlayer is not { } player || place.HorizonDistance(player.Position) >= Arm)
            return place;

        var way = (place - player.Position) with { Y = 0 };
        way = way == default ? player.Direction * Arm : way.Normalized() * Arm;
        for (var i = 0; i < Ways; i++)
        {
            // The nearest first: ahead, then a little to the left and to the right, and so on.
            var turn = (i + 1) / 2 * (i % 2 == 0 ? 1 : -1) * MathF.Tau / Ways;
            var step = Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn));
            if (GeometryExtensions.CanMoveAmount(step, player.Position, 0))
                return player.Position + step;
        }

        return place;
    }

    /// <summary>Where the player stands or, when a blow has carried him over the border, the nearest place before it.</summary>
    static Vector3 PlayersSide(Vector3 place)
    {
        var player = SceneUnitContainer.MainPlayer?.Position ?? place;
        return MainPlayerComponent.WithinBorder is { } ground ? MainPlayerComponent.KeepWithin(ground, player, OffBorder) : player;
    }

    /// <summary>What somebody leaves beyond the border would lure the player off the map: it lies on this side.</summary>
    static Vector3 Inland(Vector3 place)
    {
        if (MainPlayerComponent.WithinBorder is not { } ground
            || MainPlayerComponent.KeepWithin(ground, place, OffBorder) is var inland && inland == place)
            return place;

        // Behind a house at the border nobody gets at it: then it lies on the way to him who struck.
        const int Steps = 8;
        var player = PlayersSide(inland);
        for (var i = 0; i < Steps; i++)
        {
            GeometryExtensions.GetNearestWalkablePosFrom(player, Vector3.Lerp(inland, player, (float)i / Steps), 0, out var open);
            if (ground.Contains(open) && FarmResUtil.CanWalk(player, open))
                return open;
        }

        return player;
    }

    static int CellsIn(float metres) => (int)MathF.Ceiling(metres / GroundAttrs.CellSize);

    /// <summary>Puts a box on the ground. Answers whether its content was known already.</summary>
    bool Lay(NetFarmInMapBox box, int reach)
    {
        mCollectableRes[box.ResSrl] = box;
        if (mPendingDropBag.Remove(box.ResSrl, out var loot))
            box.Init(loot.item);
        InsertGroundFocus(box.ResSrl, box, box.Center, reach);
        return loot is not null;
    }

    void InsertGroundFocus(long srl, NetFarmInMapBox box, Vector3 pos, int nRadius)
    {
        GroundAttrs.FormatPos(pos, out var cx, out var cz);
        for (var x = Math.Max(cx - nRadius, 0); x <= cx + nRadius; x++)
        {
            for (var z = Math.Max(cz - nRadius, 0); z <= cz + nRadius; z++)
            {
                var cell = CellId.Pack(x, z);
                if (!mCollectableCells.TryGetValue(cell, out var serials))
                    mCollectableCells[cell] = serials = [];
                serials.Add(srl);
                box.OccupiedCells.Add(cell);
            }
        }
    }

    /// <summary>
    /// The nearest of the fallen whom the player hasn't searched yet and can't reach from where he stands, but in a few steps, also round a tree or
    /// a table.
    /// </summary>
    NetFarmInMapBox? SackStepsAway(int cell, Vector3 from)
    {
        NetFarmInMapBox? nearest = null;
        var least = StepsAway;
        foreach (var box in mCollectableRes.Values)
        {
            if (box is ResBag or NpcPlayerBag && box is { IsReady: true, IsLeft: false } && box.Center.HorizonDistance(from) is var distance
                && distance < least && !box.OccupiedCells.Contains(cell)
                && (GeometryExtensions.CanMoveAmount((box.Center - from).HorizonDirection() * (1 - ArmsLength / distance), from, 0)
                    || ShortWay.Leads(from, box.Center, ArmsLength, StepsAway + WayRound)))
            {
                nearest = box;
                least = distance;
            }
        }

        return nearest;
    }

    /// <summary>Of the boxes that are reached from a place the one that is least away. It is asked at every stride.</summary>
    NetFarmInMapBox? NearestBox(Vector3 place, Func<NetFarmInMapBox, Vector3, float> away)
    {
        var cell = CellAt(place);
        if (!mCollectableCells.TryGetValue(cell, out var serials))
            return null;

        NetFarmInMapBox? nearest = null;
        var least = float.MaxValue;
        foreach (var serial in serials)
        {
            // A box that has been laid anew elsewhere is still listed for its old cells.
            if (GetFarmInMapBox(serial) is { IsReady: true } box && away(box, place) is var distance && distance < least
                && box.OccupiedCells.Contains(cell) && (box is not MapChest chest || MainPlayerComponent.GetsAt(chest, place)))
            {
                nearest = box;
                least = distance;
            }
        }

        return nearest;
    }

    static int CellAt(Vector3 place)
    {
        GroundAttrs.FormatPos(place, out var x, out var z);
        return CellId.Pack(x, z);
    }
}
