using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The buffs of the main player, whose hit points only a server changes: hits are reported, and wear the clothes.</summary>
public sealed class BuffManagerMain(CharacterCombat owner) : BuffManager(owner)
{
    const int MostReportsInFrame = 35;

    /// <summary>The share of its life at which a piece of clothing is warned of.</summary>
    const float Threadbare = 0.3f;

    readonly Queue<C2SDungeonFightAction> mAtkQueue = new();

    public override void OnUpdate()
    {
        base.OnUpdate();
        for (var sent = 0; sent < MostReportsInFrame && mAtkQueue.TryDequeue(out var report); sent++)
        {
            NetworkManager.Instance.MapProxy?.C2SDungeonFightAction(report);
            UpdateEquipDurability();
        }
    }

    protected override void OnFinalDamage(in AttackProperty attack, DamageResult result, CharacterCombat owner)
    {
        if (!NetworkManager.Instance.IsInitialized)
            return;

        // A hero's help wears no clothes and disturbs no work.
        if (result.IsFriendly && attack.faction == EFaction.Hero)
        {
            NetworkManager.Instance.MapProxy?.C2SDungeonFightAction(Report(FighterType.HERO, attack, owner.Position));
            return;
        }

        if (NetData.Instance is { HomeData.IsMyHome: false, MainPlayerData.IsFriendHome: false } && !attack.friendBullet)
        {
            NetworkManager.Instance.MapProxy
                ?.RobberPlayerHomeInjuredRequest(new() { skillId = attack.skillId, buildSrl = attack.inMapSrl });
            UpdateEquipDurability();
        }
        else if (SceneUnitContainer.GetUnit<CharacterCombat>(attack.ownerSrl) is { } attacker)
        {
            mAtkQueue.Enqueue(Report(attacker.GetUnitType(), attack, owner.Position));
        }
        else
        {
            return;
        }

        Post(UIMsg.MsgCode.CancelOpenChest);
        Post(UIMsg.MsgCode.CancelHealth);
    }

    protected override void OnNetFinalDamage(int change) => UpdateEquipDurability();

    protected override void OnNetFinalDamage(UdpDamageResult result, CharacterCombat owner) => UpdateEquipDurability();

    static C2SDungeonFightAction Report(int attackerType, in AttackProperty attack, Vector3 place) => new()
    {
        opFighter = new() { dungeonFighterType = attackerType, dataid = attackerType == FighterType.ROLE ? 0 : attack.inMapSrl },
        skillId = attack.skillId,
        bulletId = attack.bulletId,
        hits = { new() { fighter = new() { dungeonFighterType = FighterType.ROLE }, pos = { (int)place.X, (int)place.Z } } },
    };

    static void UpdateEquipDurability()
    {
        var isThreadbare = false;
        for (var position = 1; position <= NetEquipmentSlot.slot_count; position++)
        {
            if (NetData.Instance.MainPlayerData?.GetEquipSlot(position)?.WearingItem is not NetEquipment clothes)
                continue;

            clothes.ConsumeDurability();
            Post(UIMsg.MsgCode.OnRefreshSlot, position);
            isThreadbare |= clothes.MaxDurability > 0 && clothes.CurDurability / clothes.MaxDurability <= Threadbare;
        }

        if (isThreadbare)
            Post(UIMsg.MsgCode.ShowEquipDurableSign);
    }
}
