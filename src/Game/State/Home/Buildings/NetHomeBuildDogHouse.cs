using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A kennel and its dog, who fetches or hunts and grows hungry while he does.</summary>
public class NetHomeBuildDogHouse : NetHomeBuild
{
    const int FetchSkill = 0;
    const int HuntSkill = 1;

    bool mbWaitInfoUpdate;
    double mfLastDataRecvTime = float.MinValue;
    int mSvrHunger;
    int mSvrRecycleTime;
    int mSvrHuntingTime;

    public NetHomeBuildDogHouse(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        if (!LocalData.Instance.HomeBuildDogHouse.TryGetValue(BuildID, out var row))
        {
            MyLog.LogError($"狗窝表数据出错 ： {BuildID}");
            return;
        }

        DogHouseData = row;
        DogId = row.iMonsterID;
        if (row.iExtraSkillId >= HuntSkill)
            ProductItemBox = new NetBuildBox(row.iHunterBagNum);
    }

    /// <summary>What he has hunted; null for a dog who fetches.</summary>
    public NetBuildBox? ProductItemBox { get; }

    public NetItem? FoodItem { get; protected set; }

    public int CurLife { get; set; }

    public CSVDogHouse? DogHouseData { get; set; }

    public bool IsHunting { get; set; }

    public int DogId { get; set; }

    /// <summary>Where the world map shows him hunting. The server doesn't know of it.</summary>
    public int HuntingMapId { get; set; }

    public int HuntingLeftTime => SecondsLeft(mSvrHuntingTime, mfLastDataRecvTime);

    /// <summary>Seconds for which a hungry dog would still rest. With a fed one they pass faster.</summary>
    public int RecycleLeftTime => SecondsLeft(mSvrRecycleTime, mfLastDataRecvTime, RestPace);

    /// <summary>Seconds until he can fetch again, by the clock.</summary>
    public int RestLeft => (RecycleLeftTime + RestPace - 1) / RestPace;

    public int CurHunger => (IsHuntingDog ? IsHunting : RecycleLeftTime >= 1) && mSvrHunger > 0
        ? (int)Math.Max(0, mSvrHunger - Math.Floor((Time.Real - mfLastDataRecvTime) / Math.Max(DogHouseData?.iConsumeHunger ?? 1, 1)))
        : mSvrHunger;

    public bool IsHuntingDog => DogHouseData?.iExtraSkillId == HuntSkill;

    public bool IsPickBackDog => DogHouseData?.iExtraSkillId == FetchSkill;

    public bool IsDogInHome => !(IsHuntingDog && IsHunting);

    public bool IsDogFollow => CurLife >= 2 && (IsHuntingDog ? !IsHunting : RecycleLeftTime == 0);

    public bool IsEnoughEat => DogHouseData is { } row && CurHunger >= row.iMaxHunger && CurLife >= row.iMaxLife;

    public bool IsHuntingEmpty => ProductItemBox?.Empty ?? true;

    public bool IsProductFull => ProductItemBox?.Full ?? false;

    int RestPace => mSvrHunger > 0 ? Math.Max(1, DogHouseData?.iSkillFastRec ?? 1) : 1;

    public void InitFood(ProtoHomeDogHouseFucntion? info)
    {
        if (info is null)
            return;

        FoodItem = NetInventory.AddItem(info.foodItem);
        mSvrHunger = info.dogPower;
        CurLife = info.hp;
        mfLastDataRecvTime = Time.Real;
        IsHunting = false;
        if (IsHuntingDog && info.skillHunting is { } hunt)
        {
            mSvrHuntingTime = hunt.finshHuntingTime;
            IsHunting = hunt.isHunting;
            if (IsHunting && HuntingLeftTime > 0 && LocalData.Instance.ResMapIds is { Count: > 0 } maps)
                HuntingMapId = maps[World.Current.Random.Range(0, maps.Count)];
        }
        else if (!IsHuntingDog && info.skilBackItem is { } fetch)
        {
            mSvrRecycleTime = fetch.skillRecoverTime;
        }
        mbWaitInfoUpdate = false;
    }

    public void InitBag(ProtoHomeDogHouseFucntion info)
    {
        if (info.skillHunting is { } hunt)
            ProductItemBox?.InitItems(hunt.produceItems);
    }

    public void UpdateBag(ProtoHomeDogHouseFucntion info)
    {
        if (info.skillHunting is { } hunt)
            ProductItemBox?.Reset(hunt.produceItems);
    }

    public void OnDamaged(int curHp) => CurLife = Math.Max(curHp, 0);

    public void testSetHp() => CurLife = 0;

    public NetItem? GetDogProductItemIdx(int slot) => ProductItemBox?.GetItemByIdx(slot);

    public int GetProductItemNumber() => ProductItemBox?.GetUsedCount() ?? 0;

    /// <summary>Asks the server once when the dog has run out of strength, or his hunt or rest is over.</summary>
    public void UpdateDogHouse()
    {
        if (mbWaitInfoUpdate || (IsHuntingDog && !IsHunting))
            return;

        var isOver = IsHuntingDog ? HuntingLeftTime == 0 && mSvrHuntingTime > 0 : RecycleLeftTime == 0 && mSvrRecycleTime > 0;
        if (!isOver && !(mSvrHunger >= 1 && CurHunger < 1))
            return;

        NetworkManager.Instance.MapProxy?.ProtoHomeDogHouseFucntionInfoRequest(new() { buildSrl = BuildSrl });
        mbWaitInfoUpdate = true;
    }

    public override void StartInteract()
    {
        if (IsInAnyHome)
            Open(UIMsg.MsgCode.OnOpenDogHouse, this);
    }
}
