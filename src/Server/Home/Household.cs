using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>The people of a player beside the one whom he plays. They outlast the couch and the bed on which they are shown.</summary>
[Saved("household")]
public sealed class HouseholdState
{
    public List<ProtoRestRole> People { get; set; } = [];

    /// <summary>The roles that have been paid for.</summary>
    public List<int> Unlocked { get; set; } = [];
}

/// <summary>Lets a player change places with one of his people. It is made for one task and then dropped.</summary>
sealed class Household(LocalServer server, Player player)
{
    readonly RoleState role = player.Get<RoleState>();
    readonly VitalState vitals = player.Get<VitalState>();
    readonly Dictionary<int, ProtoInventoryItem> worn = player.Get<Belongings>().Worn;
    readonly List<ProtoHomeBuilding> buildings = player.Get<HomeState>().Buildings;

    public HouseholdState State { get; } = player.Get<HouseholdState>();

    public int PlayedRole => role.Type;

    public ProtoHomeBuilding? Couch => buildings.Find(building => building.restRoomFunction is not null);

    /// <summary>Those who could take over now.</summary>
    public List<ProtoRestRole> Awake => State.People.FindAll(person => !IsAsleep(person.roleId));

    public ProtoRestRole Newcomer(CSVCharacter kind) => new()
    {
        roleId = kind.iRoleType,
        playerHairStyle = kind.iHairStyle,
        hp = kind.iMaxHP + GrowthRules.HealthAt(role.Level, server.Tables.Global("HealthPerLevel", 0)),
        hungry = kind.iMaxHunger,
        thirsty = kind.iMaxThirsty,
        brain = kind.iMaxBrain,
        physicalPower = kind.iMaxStamina,
    };

    public bool IsAsleep(int roleId) => buildings.Exists(building => building.bedFunction?.restRole?.roleId == roleId);

    public bool Has(int roleId) => roleId == PlayedRole || State.People.Exists(person => person.roleId == roleId);

    /// <summary>The person whom the player plays, as he is now.</summary>
    public ProtoRestRole Describe() => new()
    {
        roleId = role.Type,
        contry = role.Country,
        playerHairStyle = role.HairStyle,
        playerHairColorId = role.HairColor,
        playerBodyColorId = role.BodyColor,
        hp = vitals.Health,
        hungry = vitals.Hunger,
        thirsty = vitals.Thirst,
        brain = vitals.Mind,
        physicalPower = vitals.Stamina,
        infect = vitals.Infection,
        head = worn.GetValueOrDefault(WornAt.Head),
        chest = worn.GetValueOrDefault(WornAt.Torso),
        leg = worn.GetValueOrDefault(WornAt.Leg),
        shoes = worn.GetValueOrDefault(WornAt.Feet),
    };

    /// <summary>Clothes stay with their person; weapon, bags and level stay with the player. Answers who was played so far.</summary>
    public ProtoRestRole Become(ProtoRestRole next)
    {
        var former = Describe();
        State.People.Remove(next);
        State.People.Add(former);
        role.Type = next.roleId;
        role.Country = next.contry;
        role.HairStyle = next.playerHairStyle;
        role.HairColor = next.playerHairColorId;
        role.BodyColor = next.playerBodyColorId;
        vitals.Health = next.hp;
        vitals.Hunger = next.hungry;
        vitals.Thirst = next.thirsty;
        vitals.Mind = next.brain;
        vitals.Stamina = next.physicalPower;
        vitals.Infection = next.infect;
        Wear(WornAt.Head, next.head);
        Wear(WornAt.Torso, next.chest);
        Wear(WornAt.Leg, next.leg);
        Wear(WornAt.Feet, next.shoes);
        return former;
    }

    /// <summary>Tells what the record of the new person doesn't.</summary>
    public void TellBody()
    {
        PlayerAttributes.Tell(server, player);
        player.Send(new S2CUpdateInfect { infect = vitals.Infection });
    }

    /// <summary>Puts everybody who isn't in a bed on the couch.</summary>
    public void Seat()
    {
        if (Couch?.restRoomFunction is not { } room)
            return;

        room.restRoles.Clear();
        room.restRoles.AddRange(Awake);
        room.unlockedRoles.Clear();
        room.unlockedRoles.AddRange(State.Unlocked);
    }

    void Wear(int place, ProtoInventoryItem? item)
    {
        if (item is null)
            worn.Remove(place);
        else
            worn[place] = item;
    }
}
