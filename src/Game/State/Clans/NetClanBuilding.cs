using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One of the clan's buildings: its level, its repair, and its health while it is defended.</summary>
public sealed class NetClanBuilding
{
    public const int Normal = 0;
    public const int Repairing = 1;
    public const int WaitRepair = 2;

    /// <summary>In percent.</summary>
    public const int Intact = 100;

    float mfSvrRepairTime;
    double mfLastDataUpdateTime = Time.Real;

    /// <param name="funcId">A function that has a row of level 0.</param>
    public NetClanBuilding(int funcId)
    {
        Data = LocalData.Instance.ClanBuilding.GetBuilding(funcId, 0)!;
        ResetData(funcId, 0);
        SetHealth(Data.iHP, Data.iHP);
    }

    public CSVClanBuilding Data { get; private set; }

    public int State { get; private set; } = Normal;

    /// <summary>How much of it stands, in percent.</summary>
    public int Broken { get; private set; } = Intact;

    public bool IsDamaged => State != Normal && Broken < Intact;

    public List<ProtoBaseItem> UpdateItems { get; } = [];

    public List<ProtoBaseItem> RepairItems { get; } = [];

    public int MaxMemberCount { get; private set; }

    public int MaxDonateCount { get; private set; }

    public int SceneUnitSrl { get; private set; }

    public int CurHp { get; private set; }

    public int MaxHp { get; private set; }

    /// <summary>Seconds of repair left. They only pass while it is being repaired.</summary>
    public float fRepairTime =>
        State == Repairing ? Math.Max(0, mfSvrRepairTime - (float)(Time.Real - mfLastDataUpdateTime)) : mfSvrRepairTime;

    public int RepairTime => (int)MathF.Ceiling(fRepairTime);

    public void Refresh(ProtoGentesBuilding proto)
    {
        var before = Data;
        ResetData(proto.buidingId, proto.level);
        mfSvrRepairTime = proto.lastTime;
        mfLastDataUpdateTime = Time.Real;
        State = proto.state;
        Broken = proto.broken;
        ShowRaised(before);
    }

    public void LinkUnit(int srl) => SceneUnitSrl = srl;

    /// <summary>Goes on where the same building stood in an earlier list.</summary>
    public void ContinueActivity(NetClanBuilding before)
    {
        SceneUnitSrl = before.SceneUnitSrl;
        CurHp = before.CurHp;
        MaxHp = before.MaxHp;
        ShowRaised(before.Data);
    }

    public void OnUdpMapGenteBuildingInfo(UdpMapGenteBuildingInfo info) => SetHealth(info.curHp, info.maxHp);

    public void OnNetMapGentesInfo(int complete) => SetHealth(complete, Intact);

    /// <summary>The first loss from full health doesn't show.</summary>
    void SetHealth(int health, int full)
    {
        var isHurt = health < CurHp;
        var wasWhole = CurHp == MaxHp;
        CurHp = health;
        MaxHp = full;
        if (!isHurt || SceneUnitContainer.GetUnit<ClanBuildUnit>(SceneUnitSrl) is not { } unit)
            return;

        if (health < 1)
            unit.Dead();
        else if (!wasWhole)
            unit.OnAttacked();
    }

    /// <summary>Members who stand before it see how it has been raised.</summary>
    void ShowRaised(CSVClanBuilding before)
    {
        if (CurHp > 0 && Data.sModelPath != before.sModelPath)
            SceneUnitContainer.GetUnit<ClanBuildUnit>(SceneUnitSrl)?.Load(Data.sModelPath);
    }

    void ResetData(int funcId, int funcLv)
    {
        var rows = LocalData.Instance.ClanBuilding;
        Data = rows.GetBuilding(funcId, funcLv) ?? Data;
        rows.GetNeedItems(Data.iClanBuidingID, UpdateItems, RepairItems);
        MaxMemberCount = funcId == NetClanBuilds.Func_Main ? ReadRoom() : 0;
        MaxDonateCount = funcId == NetClanBuilds.Func_Depot ? ReadRoom() : 0;
    }

    int ReadRoom()
    {
        if (!Numbers.TryInt(Data.sFuncParam, out var room))
            MyLog.LogError($"NetClanBuilding parse sFuncParam error : {Data.sFuncParam}");
        return room;
    }
}
