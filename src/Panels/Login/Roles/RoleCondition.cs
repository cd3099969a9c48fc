using Zell.GameData;

namespace Zell.UI;

/// <summary>How a role is right now: each value by the name of its line in the panel, with the most that it can be.</summary>
public sealed record RoleCondition(IReadOnlyList<(string Name, int Value, int Most)> Values)
{
    static int MostInfection => LocalData.Instance.Globals.GetIntValue("InfectMax");

    public static RoleCondition Of(RestRoleDisplayInfo role)
    {
        var person = role.RoleInfo.Proto;
        var row = role.csvData;
        return new([
            ("attr_xue", role.CurHP, (int)role.Attr.MaxHP), ("attr_tili", person.physicalPower, row.iMaxStamina),
            ("attr_nao", person.brain, row.iMaxBrain), ("attr_e", person.hungry, row.iMaxHunger),
            ("attr_shui", person.thirsty, row.iMaxThirsty), ("attr_bio", person.infect, MostInfection)]);
    }

    public static RoleCondition Of(MainPlayerInfo player)
    {
        var row = player.csvData;
        return new([
            ("attr_xue", player.CurHP, (int)player.Attr.MaxHP), ("attr_tili", player.CurStamina, row.iMaxStamina),
            ("attr_nao", player.CurBrain, row.iMaxBrain), ("attr_e", player.CurHunger, row.iMaxHunger),
            ("attr_shui", player.CurThirsty, row.iMaxThirsty), ("attr_bio", player.CurInfect, MostInfection)]);
    }
}
