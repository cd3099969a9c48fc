using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.Character;

/// <summary>A dog that guards a home which the player raids. Whatever hits it counts as the player's hit on its building.</summary>
public sealed class RobHomePetProperty(long buildSrl, int generatorId, Queue<Vector3>? pns, int state)
    : HomePetProperty(buildSrl, generatorId, pns, state)
{
    public override EFaction Faction => EFaction.Monster;

    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        var request = new AttackRobberyPlyaerHomeBuildingRequest { skillId = skillId };
        request.buildSrl.Add(HomeBuildSrl);
        var network = NetworkManager.Instance;
        network.MapProxy?.AttackRobberyPlyaerHomeBuildingRequest(request);
        if (NetData.Instance.MainPlayerData?.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem is NetWeaponItem weapon)
            network.ItemCallBack = new WeaponDurabilityCallback(weapon.ItemSrl, false, 1);
    }

    public override void OnBuffDot(int damage, int buffId) =>
        NetworkManager.Instance.MapProxy?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, resId = HomeBuildSrl });
}
