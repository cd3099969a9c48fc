using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>What players leave behind when they die: themselves, in their clothes and with their bags.</summary>
sealed class PlayerZombies : Feature
{
    /// <summary>Hit points that each level after the first adds to those of a beginner's late self.</summary>
    const int HealthALevel = 1;

    /// <summary>The stone hatchet that everybody can make again, and the strongest that counts: the dead swing a gun by its barrel.</summary>
    const int Hatchet = 6, Club = 40;

    /// <summary>What each point of damage that a better weapon than a hatchet does is worth to him who held it.</summary>
    const float AttackAPoint = 0.4f, HealthAPoint = 2;

    /// <summary>What each point of the clothes is worth.</summary>
    const float DefenceOfClothes = 0.25f, HealthOfClothes = 2;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.player.roleZombieMonsterMapIds.AddRange(MapsOf(Server, player));

    protected override void Listen() => On<Arrived>(arrival => WarnOfHimself(arrival.Player, arrival.MapId));

    /// <summary>
    /// A late self is a match for whoever wears what its owner wore. Nobody walks about who had nothing. At home the bag just lies there: its
    /// owner wakes up beside it, unarmed. So it does when he fell where nobody can rise.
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
            var armour = death.Clothes.Sum(id => server.Tables.Equipment(id)?.iArmor ?? 0);
            var arms = Math.Clamp(death.Clothes.Max(id => server.Tables.Weapon(id)?.iDamage) ?? 0, Hatchet, Club) - Hatchet;
            var health = monster.iMaxHP + HealthALevel * (role.Level - 1) + (int)(HealthAPoint * arms + HealthOfClothes * armour);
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
            self.attrs.Find(value => value.type == (int)EAttrType.Atk)?.value += AttackAPoint * arms;
            self.attrs.Find(value => value.type == (int)EAttrType.Def)?.value += DefenceOfClothes * armour;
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
        if (IsUnarmed() && WalksOn(Server, player).Contains(mapId))
            Server.Feature<Remarks>().Say(player, "txt_server_late_self_near", [], isTrue: IsUnarmed, isUrgent: true);

        bool IsUnarmed() => !player.Get<Belongings>().Worn.ContainsKey(WornAt.Weapon);
    }

    static IEnumerable<int> MapsOf(LocalServer server, Player player) =>
        WalksOn(server, player).Concat(player.Get<SharedMapState>().Losses.Select(loss => loss.MapId)).Distinct();

    /// <summary>Where others go as well nobody walks about: his things lie there.</summary>
    static IEnumerable<int> WalksOn(LocalServer server, Player player) =>
        from map in player.Get<FieldState>().Maps
        where map.Value.Units.Exists(unit => unit.Resource is { resType: UnitKind.PlayerZombie, isDone: false })
        select server.Tables.CSVMapCopy.Find(copy => copy.iMapCopyID == map.Key)?.iMapID ?? 0;
}
