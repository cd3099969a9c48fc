using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Zell.Network;

partial class NetworkManager
{
    readonly List<C2SUdpHitTarget> mCacheHitList = [];

    /// <summary>Notes a hit for the battle server. All whom one bullet hits go into one report.</summary>
    public void PushCacheHitProto(AttackProperty atkerProp, DefenderProperty dfderProp, Vector3 bulletCenterPos)
    {
        if (!LocalData.Instance.EvtBullets.ContainsKey(atkerProp.bulletId) || UdpUnitWrapper.GetNetSrl_New(atkerProp.ownerSrl) == 0)
            return;

        var report = GetCacheHitData(atkerProp);
        report.hitPos = bulletCenterPos;
        report.aimfighter.Add(CreateDefenderInfo(dfderProp));
    }

    /// <summary>The report of an attack that is still to be sent, or a new one.</summary>
    public C2SUdpHitTarget GetCacheHitData(AttackProperty atkerProp)
    {
        var attacker = UdpUnitWrapper.GetNetSrl_New(atkerProp.ownerSrl);
        foreach (var waiting in mCacheHitList)
            if (waiting.opfighter?.dataid == attacker && waiting.skillid == atkerProp.skillId && waiting.bulletid == atkerProp.bulletId)
                return waiting;

        var report = ReferencePool.Acquire<C2SUdpHitTarget>();
        report.skillid = atkerProp.skillId;
        report.bulletid = atkerProp.bulletId;
        report.opfighter = new FighterInfo { dataid = attacker, fightertype = (int)atkerProp.faction };
        mCacheHitList.Add(report);
        return report;
    }

    /// <summary>The player's weapon wears down by one hit.</summary>
    public void ConsumeWeaponDurability()
    {
        if (NetData.Instance.MainPlayerData?.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem is NetWeaponItem weapon)
            new WeaponDurabilityCallback(weapon.ItemSrl, false).Run();
    }

    /// <summary>Other players' enemies are players too, as the server sees it.</summary>
    static HitFighterInfo CreateDefenderInfo(DefenderProperty defender) => new()
    {
        fighter = new FighterInfo
        {
            dataid = UdpUnitWrapper.GetNetSrl_New(defender.ownerSrl),
            fightertype = (int)(defender.faction == EFaction.EnemyPlayer ? EFaction.Player : defender.faction),
        },
    };

    /// <summary>Sends the oldest report, when the last one is long enough ago.</summary>
    void ConsumeCacheHitProto()
    {
        if (mCacheHitList.Count == 0 || BattleProxy is null
            || Time.Real - NetUtility._LastAttackCheckSent <= NetUtility._MinAtkCheckInterval)
            return;

        var report = mCacheHitList[0];
        mCacheHitList.RemoveAt(0);
        BattleProxy.C2SUdpHitTarget(report);
        ReferencePool.Release(report);
        NetUtility._LastAttackCheckSent = Time.Real;
    }

    void ClearCacheHitProtoAndReference()
    {
        foreach (var report in mCacheHitList)
            ReferencePool.Release(report);
        mCacheHitList.Clear();
        ReferencePool.RemoveAll<C2SUdpHitTarget>();
    }
}
