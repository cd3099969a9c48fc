using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>What players leave behind when they die: themselves, in their clothes and with their bags.</summary>
sealed class PlayerZombies : Feature
{
    /// <summary>
    /// Hit points that each level after the first adds to those of a beginner's late self. Bare hands hit no harder at higher levels, and
    /// they are what its owner comes back with.
    /// </summary>
    const int HealthALevel = 1;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.player.roleZombieMonsterMapIds.AddRange(MapsOf(Server, player));

    protected override void Listen() => On<Arrived>(arrival => WarnOfHimself(arrival.Player, arrival.MapId));

    /// <summary>
    /// A late self is never stronger than its owner was. Nobody walks about who had nothing. At home the bag just lies there: its owner
    /// wakes up beside it, unarmed. So it does when he fell where nobody can rise.
    /// </summary>
    public static void Rise(LocalServer server, Player player, Vector2 at)
    {
        var death = player.Get<DeathState>();
        var role = player.Get<RoleState>();
        var place = player.Get<LocationState>();
        if (death.Lost.Count > 0 && server.Tables.Role(role.Type) is { } kind
            && server.Tables.Monster(kind.iRoleZombieMonsterId) is { } monster
            && Field.On(server, player, place.Entered == 0 ? WorldEntry.HomeMap : place.Entered) is { } field)
        {
            if (place.Entered == 0)
                at = ConfigText.ToV2(field.Map.sGameStart);
            var walks = field.Map.iMapID != WorldEntry.HomeMap;
            var health = Math.Min(monster.iMaxHP + HealthALevel * (role.Level - 1), new Vitals(server, player).MostHealth);
            var self = new ProtoMapResource
            {
                resType = UnitKind.PlayerZombie,
                resDataId = monster.iID,
                resHp = walks ? health : 0,
                isDone = !walks,
                monsterForm = new ProtoMonsterForm
                {
                    roleId = role.Type,
                    playerHairStyle = role.HairStyle,
                    playerHairColorId = role.HairColor,
                    playerBodyColorId = role.BodyColor,
                },
            };
            self.monsterForm.equips.AddRange(death.Clothes);
            self.pos.AddRange([(int)at.X, (int)at.Y]);
            self.attrs.AddRange(UnitMaker.AttributesOf(server.Tables, monster, health));
            for (var slot = 0; slot < death.Lost.Count; slot++)
            {
                death.Lost[slot].equipLoc = slot;
                self.items.Add(death.Lost[slot]);
            }

            field.Add(self);
            Tell(server, player);
        }

        death.Lost = [];
        death.Clothes = [];
    }

    /// <summary>Tells on which maps they walk. On shared maps nobody rises, but what the player had lies there.</summary>
    public static void Tell(LocalServer server, Player player)
    {
        var answer = new S2CUpdateRoleZombieMonsterMapId();
        answer.roleZombieMonsterMapIds.AddRange(MapsOf(server, player));
        player.Send(answer);
    }

    /// <summary>A player who comes straight back has nothing in his hands, and his late self would cost him all his health.</summary>
    void WarnOfHimself(Player player, int mapId)
    {
        if (IsUnarmed() && MapsOf(Server, player).Contains(mapId))
            Server.Feature<Remarks>().Say(player, "txt_server_late_self_near", [], isTrue: IsUnarmed, isUrgent: true);

        bool IsUnarmed() => !player.Get<Belongings>().Worn.ContainsKey(WornAt.Weapon);
    }

    static IEnumerable<int> MapsOf(LocalServer server, Player player)
    {
        var walking =
            from map in player.Get<FieldState>().Maps
            where map.Value.Units.Exists(unit => unit.Resource is { resType: UnitKind.PlayerZombie, isDone: false })
            select server.Tables.CSVMapCopy.Find(copy => copy.iMapCopyID == map.Key)?.iMapID ?? 0;
        return walking.Concat(player.Get<SharedMapState>().Losses.Select(loss => loss.MapId)).Distinct();
    }
}
