using CSV;
using Rules;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A person who rests in the player's home.</summary>
public sealed class RestRoleDisplayInfo : NetDisplayInfo
{
    /// <param name="isInBed">Nobody sleeps in a hat.</param>
    public RestRoleDisplayInfo(NetHomeRestRole role, bool isInBed = false) : base(role.Proto.roleId)
    {
        RoleInfo = role;
        var person = role.Proto;
        CurHP = person.hp;
        SetCountry(person.contry);
        SetHairColor(person.playerHairColorId);
        SetBodyColor(person.playerBodyColorId);
        foreach (var item in new[] { person.chest, isInBed ? null : person.head, person.leg, person.shoes })
        {
            if (item is not null)
                FillItemData(item.itemId);
        }

        Attr.MaxHP = csvData.iMaxHP
            + GrowthRules.HealthAt(NetData.Instance.MainPlayerData?.Level ?? 0, LocalData.Instance.Globals.HealthPerLevel);
        Attr[EAttrType.Atk] = csvData.iBaseDamage;
        Attr[EAttrType.Def] = csvData.iBaseArmor;
        Attr.MoveSpeed = csvData.fBaseMoveSpeed;
        RefreshAttr();
    }

    public NetHomeRestRole RoleInfo { get; set; }

    /// <summary>Adds what is worn.</summary>
    public override void RefreshAttr()
    {
        foreach (var item in new[] { mHead, mClothe, mLeg, mFeet }.OfType<CSVEquipment>())
        {
            Attr[EAttrType.Def] += item.iArmor;
            Attr.MaxHP += item.iHP;
        }
    }
}
