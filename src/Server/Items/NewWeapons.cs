using CSV;

namespace Server;

/// <summary>Tells a player what it is like to strike with a weapon that he has never had before.</summary>
sealed class NewWeapons : Feature
{
    protected internal override void OnSecond()
    {
        foreach (var player in Server.Players.All)
        {
            if (player.IsPlaying)
                LookThrough(player);
        }
    }

    void LookThrough(Player player)
    {
        var known = player.Get<KnownWeapons>().Kinds;
        var own = player.Get<Belongings>();
        var isFirstLook = known.Count == 0;
        foreach (var item in own.Worn.Values.Concat(own.Pocket).Concat(own.ExtraBag))
        {
            if (Server.Tables.Weapon(item.itemId) is { } weapon && known.Add(item.itemId) && !isFirstLook)
                Introduce(player, weapon);
        }
    }

    /// <summary>What is made for trees and stones needs no words.</summary>
    void Introduce(Player player, CSVWeapon weapon)
    {
        var skill = Fighters.SkillOf(Server.Tables, player.Get<RoleState>().Type, weapon);
        if (weapon.fAttackTimesPerDurability > 1
            || Server.Tables.CSVSkillMain.Find(row => row.iSkillID == skill) is not { sSkillDesc: { Length: > 0 } blow })
            return;

        object[] words = [Server.Tables.Item(weapon.iWeaponID)?.sItemName ?? "", blow];
        Server.Feature<Remarks>().Say(player, "txt_server_new_weapon", words, delay: 0, isTrue: IsCarried, isPassing: true);

        // Meanwhile he may have put it in his hand, into a crate or into the lake.
        bool IsCarried() => Fighters.WeaponOf(Server.Tables, player) != weapon
            && player.Get<Belongings>() is { } own && own.Pocket.Concat(own.ExtraBag).Any(item => item.itemId == weapon.iWeaponID);
    }
}

/// <summary>The kinds of weapons that a player has had.</summary>
[Saved("weapons")]
public sealed class KnownWeapons
{
    public HashSet<int> Kinds { get; set; } = [];
}
