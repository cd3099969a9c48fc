using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

// A report goes to its unit or, while there is none, to what is stored about it.
partial class UdpUnitWrapper
{
    public static void UpdateNetUnit(List<ProtoCollectResourceBasic> chests)
    {
        Register(chests);
        foreach (var chest in chests)
            Find<BattleChestUnit>(chest.resSrl)?.ServerRefreshState(chest);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>Answers whether the player is one of the others.</summary>
    public static bool OnRoleMove(long playerId, Vector3 pos, Vector3 dir, UdpCharacterMoveStatus status, long tick)
    {
        // A player who walks while the map loads must not appear where he stood before.
        mNet2PawnBasicInfo.GetValueOrDefault(playerId)?.SetBornPosAndDirection(pos, dir);
        var pawn = Find<NetPawn>(playerId);
        pawn?.OnNetMove(pos, dir, status, tick);
        return pawn is not null;
    }

    public static void OnSkillStart(S2CUdpBroadcastUseSkill ret) => Find<INetCombator>(ret.fighter?.dataid ?? 0)?.OnNetSkillStart(ret);

    public static void OnS2CUdpMoveByDespos(S2CUdpMoveByDespos ret)
    {
        Net2MonsterBasicInfo.GetValueOrDefault(ret.moveMonsters.uniqueId)?.RefreshPathNode(ret.moveMonsters);
        Find<AIDriveComponent>(ret.moveMonsters.uniqueId)?.OnNetMove(ret.moveMonsters);
    }

    public static void OnS2CUdpMonsterStop(S2CUdpMonsterStop ret)
    {
        Find<AIDriveComponent>(ret.monsterkey)?.OnNetMoveStop(ret.srcpos, ret.dir);
        if (!Net2MonsterBasicInfo.TryGetValue(ret.monsterkey, out var property))
            return;

        property.RefreshPathNode(null);
        property.SetBornPosAndDirection(ret.srcpos, ret.dir);
    }

    /// <summary>In a friend's home the logic server counts the health of the late as it does in the player's own.</summary>
    public static void OnProtoMapResAttackResponse(ProtoMapResAttackResponse ret)
    {
        foreach (var hit in ret.attackResInfos)
            AllNet2MonsterBasicInfo.GetValueOrDefault(hit.resId)?.OnNetDamaged(hit);
    }

    public static void OnS2CUdpFightActionResult(S2CUdpFightActionResult ret)
    {
        var attacker = ret.opfighter is { } fighter ? GetUnitSrl_New(fighter.dataid) : 0;
        if (attacker == SceneUnitContainer.MainPlayer?.Srl
            && LocalData.Instance.EvtBullets.GetValueOrDefault(ret.bulletid) is { iSkipDamage: 0 })
            NetworkManager.Instance.ConsumeWeaponDurability();
        if (IsAmongPlayers(ret))
            SceneUnitContainer.GetUnit<CharacterCombat>(attacker)?.LoseShelter();
        foreach (var result in ret.results)
        {
            var serial = result.fighterinfo.dataid;
            if (Find<INetCombator>(serial) is { } unit)
                unit.OnNetSkillAttacked(result, attacker);
            else if (AllNet2MonsterBasicInfo.TryGetValue(serial, out var monster))
                monster.OnDamage(-result.damage, 0, 0, false, 0);
            else if (mAllNet2PawnBasicInfo.TryGetValue(serial, out var player))
                Hurt(player, result);
        }
    }

    public static void OnS2CAttrUpdate(S2CAttrUpdate ret)
    {
        if (Net2MonsterBasicInfo.TryGetValue(ret.fighterinfo.dataid, out var monster))
            monster.OnRefreshAttr(ret.attrs);
        else
            mNet2PawnBasicInfo.GetValueOrDefault(ret.fighterinfo.dataid)?.Attr.Refresh(ret.attrs);
    }

    public static void OnS2CUdpRoleComponentesChange(S2CUdpRoleComponentesChange ret)
    {
        if (Find<NetPawn>(ret.roleid) is { BodyEquip: not null } pawn)
            pawn.OnNetEquipChange(ret.components);
        else
            mNet2PawnBasicInfo.GetValueOrDefault(ret.roleid)?.RefreshEquipSlots(ret.components);
    }

    public static void OnS2CPlayerPoseChange(S2CPlayerPoseChange ret)
    {
        mNet2PawnBasicInfo.GetValueOrDefault(ret.roleid)?.OnNetPlayerPoseChange(ret.pose);
        Find<NetPawn>(ret.roleid)?.OnNetPlayerPoseChange();
    }

    public static void OnS2CMonsterPlayerBuffChange(S2CMonsterPlayerBuffChange ret)
    {
        if (Find<CharacterCombat>(ret.fighterinfo.dataid)?.BuffMgr is { } buffs)
            buffs.RefreshAllBuff(ret.buffIds);
        else
            RefreshBuffs(ret.fighterinfo.dataid, ret.buffIds);
    }

    /// <summary>Whether a player has struck another. One who only loses health is named as his own attacker.</summary>
    static bool IsAmongPlayers(S2CUdpFightActionResult ret) =>
        ret.opfighter is { fightertype: (int)EFaction.Player, dataid: var striker }
        && ret.results.Exists(result => result.fighterinfo.fightertype == (int)EFaction.Player && result.fighterinfo.dataid != striker);

    static void Hurt(NetPawnProperty player, ActionResult result)
    {
        var wasDown = player.CurHP == 0;
        player.OnDamage(-result.damage, 0, 0, false, 0);
        if (result.hp == 0)
            player.OnNetEnterNearDeath(result.deathTime);
        else if (wasDown)
            player.Rescured(result.hp);
    }
}
