using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>
/// Counts what a vehicle burns, deals out and suffers in the field. There and in the garage it helps itself to the petrol and the rounds in its
/// luggage, and to repair kits while it is parked.
/// </summary>
sealed class Driving : Feature
{
    /// <summary>Seconds before the bumper hurts the same one again.</summary>
    const float RamPause = 1;

    /// <summary>Milliseconds for which a vehicle rolls on after its driver has last said that it does.</summary>
    const long Rolling = 1500;

    /// <summary>The players who sit at a wheel, and on which map.</summary>
    readonly Dictionary<long, int> drivers = [];

    /// <summary>When each of them last said that he rolls.</summary>
    readonly Dictionary<long, long> rolledAt = [];

    /// <summary>The part of a litre that each player has burnt and not yet paid.</summary>
    readonly Dictionary<long, float> burnt = [];

    /// <summary>A hit of the gun or of the bumper.</summary>
    public void Strike(Player player, Field field, C2SDungeonFightAction request)
    {
        if (Driven(player) is not { } vehicle || request.hits is not [{ fighter.dungeonFighterType: FighterKind.Unit } hit]
            || field.FindAlive(hit.fighter.dataid) is not { } unit || !UnitKind.IsFighter(unit.resType)
            || Attack(player, vehicle, request.position, request.skillId, unit.resId) is not { } attack)
            return;

        var damage = Fighters.Damage(Server, attack, Fighters.Of(Server, unit), request.skillId);
        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(unit, damage, hit.pos);
        aftermath.Tell();
        vehicle.Tell();
    }

    /// <summary>The force of a hit on a stranger's dog, of which only the skill is told. Null unless the vehicle dealt it.</summary>
    public FightValues? StrikeDog(Player player, int skillId, long kennel)
    {
        if (Driven(player) is not { } vehicle)
            return null;

        var gun = vehicle.Record.parts.Find(slot => Server.Tables.HasStep([vehicle.PartOf(slot.itemId)?.iAtkSkill ?? 0], skillId));
        var attack = Attack(player, vehicle, gun?.position ?? 0, skillId, kennel);
        vehicle.Tell();
        return attack;
    }

    /// <summary>Takes hit points from the vehicle on the player's map. Every blow also wears it.</summary>
    public void Hurt(Player player, int damage)
    {
        if (Vehicle.InField(Server, player) is not { IsWrecked: false } vehicle)
            return;

        vehicle.Record.hp = Math.Max(0, vehicle.Record.hp - damage);
        Wear(vehicle);
        vehicle.Tell();
    }

    /// <summary>Uses one of an item for which there is no room in the luggage, as if it lay there. Answers false when it isn't needed.</summary>
    public bool UsesAtOnce(Player player, Container bag, int itemId)
    {
        if (Vehicle.AtHand(Server, player) is not { } vehicle || !Supply(vehicle, bag, mends: !drivers.ContainsKey(player.Id), itemId))
            return false;

        vehicle.Tell();
        return true;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => drivers.Remove(player.Id);

    protected internal override void OnLeft(Player player) => drivers.Remove(player.Id);

    protected internal override void OnSecond(Player player)
    {
        if (Driven(player) is null)
            drivers.Remove(player.Id);
        if (Vehicle.AtHand(Server, player) is not { } vehicle)
            return;

        var isDriven = drivers.ContainsKey(player.Id);
        var rolls = isDriven && Server.Clock.Now - rolledAt.GetValueOrDefault(player.Id) < Rolling;
        if ((rolls && Burn(player, vehicle)) | Supply(vehicle, vehicle.Luggage(), mends: !isDriven))
            vehicle.Tell();
    }

    protected override void Listen()
    {
        OnLogic<C2SOnCar>(GetIn);
        OnLogic<C2SOffCar>((player, _) => drivers.Remove(player.Id));
        OnLogic<ProtoMapPlayerAttackedRequest>(Suffer);

        // carState:HP:OIL:ROUNDS
        OnWord("carState", (player, words) =>
        {
            var vehicle = Vehicle.InUse(Server, player) ?? throw new GmException("no vehicle is in use");
            vehicle.Record.hp = words.Int(0);
            vehicle.Record.oil = words.Int(1);
            vehicle.Record.ammo = words.Int(2);
            vehicle.Tell();
        });
    }

    static void Wear(Vehicle vehicle) =>
        vehicle.Record.durability = Math.Max(0, vehicle.Record.durability - vehicle.Kind.iDamageDurabilityLoss);

    Vehicle? Driven(Player player) =>
        drivers.TryGetValue(player.Id, out var map) && map == player.Get<LocationState>().Entered && player.IsUp()
        && Vehicle.InField(Server, player) is { IsWrecked: false } vehicle
            ? vehicle
            : null;

    /// <summary>Whoever sits in it already says by that that it rolls. One that stands burns nothing.</summary>
    void GetIn(Player player, C2SOnCar request)
    {
        rolledAt[player.Id] = Server.Clock.Now;
        if (Driven(player) is not null)
            return;

        if (Vehicle.InField(Server, player) is not { } vehicle)
        {
            player.Tell("txt_server_no_vehicle");
            return;
        }

        drivers[player.Id] = player.Get<LocationState>().Entered;
        vehicle.Tell();
    }

    /// <summary>The bumper is slot 0.</summary>
    FightValues? Attack(Player player, Vehicle vehicle, int slot, int skillId, long target) =>
        (slot == 0 ? Ram(player, vehicle, skillId, target) : Shoot(player, vehicle, slot, skillId, target)) is { } attack
            ? new FightValues(attack, 0, 0, 0)
            : null;

    float? Ram(Player player, Vehicle vehicle, int skillId, long target)
    {
        if (skillId is not (VehicleRules.RamSkill or VehicleRules.PushSkill))
            return null;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Vehicle, target, VehicleRules.RamSkill);
        blow.Report(Server, VehicleRules.RamSkill, RamPause);
        if (!blow.Lands(target))
            return null;

        Wear(vehicle);
        if (skillId == VehicleRules.RamSkill)
            vehicle.Record.hp = Math.Max(0, vehicle.Record.hp - VehicleRules.Dent(vehicle.Kind, vehicle.Parts));
        return VehicleRules.RamAttack(vehicle.Kind, vehicle.Parts);
    }

    float? Shoot(Player player, Vehicle vehicle, int slot, int skillId, long target)
    {
        if (vehicle.PartOf(vehicle.Slot(slot)?.itemId ?? 0) is not { } gun || vehicle.Record.ammo < gun.fAmmoCons
            || !Server.Tables.HasStep([gun.iAtkSkill], skillId))
            return null;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Vehicle, slot, skillId);
        blow.Report(Server, skillId);
        if (!blow.Lands(target))
            return null;

        vehicle.Record.ammo -= gun.fAmmoCons;
        return gun.iDefaultAtkPower;
    }

    void Suffer(Player player, ProtoMapPlayerAttackedRequest request)
    {
        if (Vehicle.InField(Server, player) is { } vehicle && request.buildSrl == vehicle.Record.buildSrl
            && Field.Of(Server, player)?.Find(request.resId) is { } attacker
            && new Wounds(Server, player).Lands(attacker, request.skillId, vehicle.Record.buildSrl))
        {
            var blow = Fighters.Of(Server, attacker) with { InfectionAttack = 0 };
            Hurt(player, Fighters.Damage(Server, blow, vehicle.Armour, request.skillId));
        }
    }

    /// <summary>Answers whether the tank shows less.</summary>
    bool Burn(Player player, Vehicle vehicle)
    {
        var litres = burnt.GetValueOrDefault(player.Id) + VehicleRules.Thirst(vehicle.Kind, vehicle.Parts);
        var paid = Math.Min((int)litres, vehicle.Record.oil);
        burnt[player.Id] = litres % 1;
        vehicle.Record.oil -= paid;
        return paid > 0;
    }

    /// <summary>Uses one of each supply of which nothing would be wasted. Answers whether there was any.</summary>
    bool Supply(Vehicle vehicle, Container stock, bool mends, int? only = null)
    {
        var car = vehicle.Record;
        var kind = vehicle.Kind;
        var petrol = Use(stock, kind.iListAddOilItem, vehicle.MostOil - car.oil, only);
        var rounds = VehicleRules.HasGun(vehicle.Parts) ? Use(stock, kind.iListAddAmmo, (int)(vehicle.MostAmmo - car.ammo), only) : 0;
        var damage = Math.Max(vehicle.MostHp - car.hp, kind.iDurability - car.durability);
        var repair = mends ? Use(stock, kind.iListAddDurability, damage, only) : 0;
        car.oil += petrol;
        car.ammo += rounds;
        car.hp = Math.Min(vehicle.MostHp, car.hp + repair);
        car.durability = Math.Min(kind.iDurability, car.durability + repair);
        stock.Tell();
        return petrol + rounds + repair > 0;
    }

    /// <summary>Answers how much the item gave; 0 when there is none that fits.</summary>
    int Use(Container stock, List<int> itemIds, int room, int? only)
    {
        foreach (var id in itemIds)
        {
            if ((only ?? id) == id && stock.CountOf(id) > 0 && Server.Tables.Item(id) is { iParamValue: > 0 and var amount } && amount <= room)
            {
                stock.Take(id, 1);
                return amount;
            }
        }

        return 0;
    }
}
