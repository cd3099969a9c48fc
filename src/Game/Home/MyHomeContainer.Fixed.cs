using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.AI;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class MyHomeContainer
{
    const int MerchantPoint = 1;
    const int PropPoint = 3;
    const int FestivalPoint = 4;

    /// <summary>Seconds for which it is news that the day has come.</summary>
    const double Dawn = 25;

    readonly HashSet<int> mSpawnedFixedFunc = [];

    /// <summary>Held back for a frame: the display is not there yet while the home is built.</summary>
    readonly Queue<UIMsg> mqPendingUIMsg = [];

    /// <summary>Those who trade here, by the serials of their units.</summary>
    readonly List<int> traders = [];

    NetHomeMerchant? festivalTrader;

    bool isNight;

    /// <summary>Shows what belongs to every home from some level on.</summary>
    public void RefreshHomeFixedFunc()
    {
        foreach (var row in CSVHomeFixedFunc.DataList)
        {
            if (!(State.MainPlayerData?.Level >= row.iOpenLevel) || mSpawnedFixedFunc.Contains(row.iConfigID))
                continue;

            if (row.iType == MerchantPoint && State.HomeBlackMerchant is { } merchant)
            {
                merchant.InitFuncData(row);
                SpawnMerchant(row, merchant);
            }
            else if (row.iType == FestivalPoint && LocalData.Instance.TimeLimitActivities.IsActOn(TimeLimitActivity.MaterialExchangeNPC))
            {
                SpawnMerchant(row, festivalTrader = new NetHomeMerchant(row));
            }
            else if (row is { iType: PropPoint, sModelPath: not "", fArrBornInfo: [var x, var z, var angle, ..] })
            {
                SpawnProp(row, new Vector3(x, 0, z), angle);
            }
        }
    }

    void SpawnMerchant(CSVHomeFixedFunc row, PlacedMerchant merchant)
    {
        mSpawnedFixedFunc.Add(row.iConfigID);
        if (merchant.NpcProperty is not { } person)
            return;

        person.SpawnPos = FindStand(person.SpawnPos, 0);
        var npc = CharacterSpawner.SpawnFriendNpc(person, person.SpawnPos, Rotation.Yaw(person.FaceAngle), false, false);
        traders.Add(npc.Srl);
        mqPendingUIMsg.Enqueue(new UIMsg(UIMsg.MsgCode.AddCharacterIcon, npc.Srl));
        mqPendingUIMsg.Enqueue(new UIMsg(UIMsg.MsgCode.AddMerchantTalk, merchant));
    }

    /// <summary>Traders stand at the edge of the plot. Where the player has built just before one's place, he moves aside.</summary>
    Vector3 FindStand(Vector3 place, int trader)
    {
        if (Ground is not { } ground)
            return place;

        var others = traders.Where(other => other != trader).Select(SceneUnitContainer.GetUnit).OfType<ISceneUnit>().ToList();
        var before = ground.GetCell(place, out _);
        return ground.Cells.Where(cell => cell.Center.Z == before.Center.Z && cell is { UtilSrl: < 1, FloorSrl: < 1 })
            .Select(cell => place + Vector3.UnitX * (cell.Center.X - before.Center.X))
            .Where(free => others.TrueForAll(other => other.Position.HorizonDistance(free) > HomeCell.CellSize))
            .OrderBy(free => free.HorizonDistance(place)).FirstOrDefault(place);
    }

    /// <summary>
    /// Those who trade here stay by night, too: they burn no lamp and hold still, and the late walk past. In the morning they stand clear of what has
    /// been built.
    /// </summary>
    void WatchDaybreak()
    {
        var wasNight = isNight;
        isNight = SunLightSwitcher.Darkness >= 1;
        if (isNight || !wasNight)
            return;

        GreetDay();
        foreach (var trader in traders)
        {
            if (SceneUnitContainer.GetUnit<AIDriveFriendNpc>(trader) is { Property: MerchantNpcProperty { SpawnPos: var place } } person)
                person.TeleportTo(FindStand(place, trader));
        }
    }

    /// <summary>
    /// Whoever has had the late there has his morning, also after a sleep. Others hear of it if they have waited: a day that only passes by is worth
    /// no word.
    /// </summary>
    static void GreetDay()
    {
        UISound.Play("Sound/cock");
        var night = SmallTalk.Current.TakeMorning();
        var isPassing = SleepersSun.Current.IsRunning;
        if (night is not null && (!isPassing || SleepersSun.IsSleeping) && State.MainPlayerData is { } player)
        {
            SceneBGMPlayer.Instance.PlayEventBGM("dawn");
            player.LevelPages.Enqueue(new LevelPage(0, [], Heading: "txt_morning", Lines: $"txt_morning_{night}", Until: Time.Now + Dawn));
        }
        else if (!isPassing && !SleepersSun.IsSleeping)
        {
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_hour_day_breaks"));
        }
    }

    void SpawnProp(CSVHomeFixedFunc row, Vector3 place, float angle)
    {
        mSpawnedFixedFunc.Add(row.iConfigID);
        var item = new SceneObject("homeFuncObj", SceneDefine.HomeNode.OrNull()?.Object) { Layer = Layers.Obstacles };
        item.Transform.Position = GeometryExtensions.OnGround(place);
        item.Transform.Rotation = Rotation.Yaw(angle);
        var unit = item.Add<FixedUnit>();
        unit.RegisterToSceneMgr();
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(row.sModelPath, unit.Srl));
    }

    /// <summary>Turns to a merchant while the player stands at him, and away when he doesn't.</summary>
    bool FocusMerchant(Vector3 pos)
    {
        if (State.HomeBlackMerchant is { IsCompleted: false } visitor && IsAt(visitor))
            mCachedFocus = visitor;
        else if (festivalTrader is not null && IsAt(festivalTrader))
            mCachedFocus = festivalTrader;
        else if (mCachedFocus is PlacedMerchant)
            mCachedFocus = null;
        return mCachedFocus is PlacedMerchant;

        bool IsAt(PlacedMerchant merchant) => merchant.NpcProperty?.UnitSrl > 0
            && Vector3.Distance(pos, merchant.Center) < merchant.Radius;
    }

    void PostPending()
    {
        while (mqPendingUIMsg.TryDequeue(out var message))
            WyxGameService.messageBus.Post(message);
    }
}
