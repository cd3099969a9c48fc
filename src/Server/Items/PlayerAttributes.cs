using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Works out a player's attributes from the role, the level and what is worn.</summary>
static class PlayerAttributes
{
    /// <summary>The buff that tells what weakness takes.</summary>
    const int Weak = 105;

    public static List<PBAttrValue> Of(LocalServer server, Player player)
    {
        var tables = server.Tables;
        var totals = new AttributeTotals();

        // Only what is told changes: without them whoever has lost his clothes would still seem to be protected.
        totals.Add(EAttrType.InfectAtk, 0);
        totals.Add(EAttrType.InfectDef, 0);
        if (tables.CSVCharacter.Find(row => row.iRoleType == player.Get<RoleState>().Type) is { } role)
        {
            var level = player.Get<RoleState>().Level;
            totals.Add(EAttrType.HpMAx, role.iMaxHP + GrowthRules.HealthAt(level, tables.Global("HealthPerLevel", 0)));
            totals.Add(EAttrType.Atk, role.iBaseDamage + GrowthRules.DamageAt(level, tables.Global("LevelsPerDamage", 0)));
            totals.Add(EAttrType.Def, role.iBaseArmor);
            totals.Add(EAttrType.Speed, role.fBaseMoveSpeed);
            totals.Add(EAttrType.RotateSpeed, role.fRotateSpeed);
        }

        var worn = player.Get<Belongings>().Worn;
        foreach (var item in worn.Values)
        {
            if (tables.Equipment(item.itemId) is { } clothes)
            {
                totals.Add(EAttrType.HpMAx, clothes.iHP);
                totals.Add(EAttrType.Def, clothes.iArmor);
                totals.Add(EAttrType.Speed, clothes.fMoveSpeed);
                totals.Add(clothes.AttrLst);
            }
        }

        if (worn.TryGetValue(WornAt.Weapon, out var held) && tables.Weapon(held.itemId) is { } weapon)
        {
            totals.Add(EAttrType.Atk, weapon.iDamage);
            totals.Add(weapon.AttrLst);
        }

        var vitals = player.Get<VitalState>();
        if (vitals.WeakTime > 0 && tables.CSVBuffConfig.Find(row => row.iBuffId == Weak) is { } weakness)
            totals.Add(tables.Attributes.Parse(weakness.sBuffParam));
        return
        [
            .. totals.All.Select(total => new PBAttrValue { type = total.Kind, value = total.Value }),
            new PBAttrValue { type = (int)EAttrType.Hp, value = vitals.Health },
            new PBAttrValue { type = (int)EAttrType.Infect, value = vitals.Infection },
        ];
    }

    public static void Tell(LocalServer server, Player player)
    {
        var change = new S2CPlayerAttrChange();
        change.attrs.AddRange(Of(server, player));
        player.Send(change);
    }
}
