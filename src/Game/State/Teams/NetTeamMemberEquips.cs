using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>What a member of the team looks like: hair, skin and the items that he wears. 0 is nothing.</summary>
public sealed class NetTeamMemberEquips(ProtoTeamMember info)
{
    /// <summary>The places of the worn items, in the order in which they travel after hair and skin.</summary>
    public static readonly IReadOnlyList<int> Slots =
    [
        NetEquipmentSlot.weapon, NetEquipmentSlot.extraBag, NetEquipmentSlot.head, NetEquipmentSlot.torso,
        NetEquipmentSlot.leg, NetEquipmentSlot.feet,
    ];

    public int mPlayerHairStyle { get; set; } = info.playerHairStyle;

    public int mPlayerHairColorId { get; set; } = info.playerHairColorId;

    public int mPlayerBodyColorId { get; set; } = info.playerBodyColorId;

    public int mWeapon { get; set; } = info.weapon;

    public int mBag { get; set; } = info.bag;

    public int mHead { get; set; } = info.head;

    public int mChest { get; set; } = info.chest;

    public int mLeg { get; set; } = info.leg;

    public int mShoes { get; set; } = info.shoes;

    /// <summary>Takes all nine values, or none.</summary>
    public void RefershEquips(List<int> equips)
    {
        if (equips is not [var hair, var hairColor, var skin, var weapon, var bag, var head, var chest, var leg, var shoes])
            return;

        mPlayerHairStyle = hair;
        mPlayerHairColorId = hairColor;
        mPlayerBodyColorId = skin;
        mWeapon = weapon;
        mBag = bag;
        mHead = head;
        mChest = chest;
        mLeg = leg;
        mShoes = shoes;
    }
}
