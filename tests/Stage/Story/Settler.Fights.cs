using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Steps;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.UI;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>Whom he fights, how, and what he does about his wounds.</summary>
partial class Settler
{
    /// <summary>The parts of his full health below which he reaches for a first-aid kit, dresses wounds in a fight, and does so in peace.</summary>
    const float Hurt = 0.35f, HurtInAFight = 0.5f, Scratched = 0.65f;

    /// <summary>Infection from which on he takes antibiotics.</summary>
    const int Ill = 50;

    const int BossHealth = 1000;
    const int LongestChase = 8;
    const int MostMisses = 10;

    /// <summary>So near the edge he fights his way back towards the middle, metre by metre, or he would step off the map.</summary>
    const int OuterCells = 14;
    const float Inland = 8;

    /// <summary>The part of his full health without which he doesn't walk up to a boss while he has bandages.</summary>
    const float Fit = 0.85f;

    /// <summary>Metres within which he looks out for anybody's blows.</summary>
    const float Upon = 3;

    /// <summary>Seconds between two looks at his wounds.</summary>
    const double Clash = 1.5;

    /// <summary>Metres kept from a boss who isn't wanted.</summary>
    const float Berth = 18;

    /// <summary>Those whom he can't get at, such as behind a shut door. Whoever strikes him counts again.</summary>
    readonly HashSet<MonsterComponent> spared = [];

    /// <summary>The boss whom he has come for; 0 for none.</summary>
    int wanted;

    float FullHealth => new Vitals(Game.Server, Game.Player).MostHealth;

    int Weapon => Saved<Belongings>().Worn.GetValueOrDefault(WornAt.Weapon)?.itemId ?? 0;

    /// <summary>The guide speaks, or he has strayed off the map.</summary>
    bool IsKept => Voices.Current.IsHeard(Voice.Guide) || Map == 0;

    /// <summary>A stranger wants his things.</summary>
    static bool IsWaylaid => Surroundings.Attacker() is AIDrivePlayer;

    /// <summary>There is nothing to fight for any more: the wave is over, for one, and nobody has come by himself.</summary>
    bool IsInterrupted => IsKept || (Map == Home && Saved<WaveState>().Wave is null && Living().All(static monster => monster is HomeZombie));

    /// <summary>The numbers of the late are in their hundreds, those of animals in their two hundreds.</summary>
    static int KindOf(MonsterComponent monster) => monster.myProperty?.CsvGenerator?.iID ?? 0;

    static bool IsBoss(MonsterComponent monster) => monster.myProperty?.CsvGenerator?.iMaxHP >= BossHealth;

    /// <summary>Elsewhere than on the maps where one gathers, one has come for the boss.</summary>
    bool IsUnwantedBoss(MonsterComponent monster) =>
        IsBoss(monster) && KindOf(monster) != wanted && Tables.Map(Map)?.iMapType == GatheringMap;

    static bool IsAfterHim(MonsterComponent monster) => monster.mnLockedTargetSrl == SceneUnitContainer.MainPlayer?.Srl;

    static bool IsUponHim(MonsterComponent monster) => IsAfterHim(monster) || Vector3.Distance(monster.Position, Here) < Upon;

    IEnumerable<MonsterComponent> Living() => Surroundings.Monsters
        .Where(monster => monster is { CProperty.Faction: EFaction.Monster } && !spared.Contains(monster));

    /// <summary>Hares and geese are left in peace.</summary>
    MonsterComponent? Prey(Func<MonsterComponent, bool> fits) =>
        Living().FirstOrDefault(monster => KindOf(monster) / 100 != 2 && fits(monster));

    /// <summary>Somebody near by who is after him, or one of the late.</summary>
    MonsterComponent? Attacker()
    {
        if (Danger.Current.IsStruck)
            spared.Clear();

        return Living().TakeWhile(monster => Vector3.Distance(monster.Position, Here) < 6)
            .FirstOrDefault(monster => IsAfterHim(monster) || KindOf(monster) / 100 == 1);
    }

    bool IsClearOfBosses(Vector3 goal) => Prey(IsBoss) is not { } boss
        || Enumerable.Range(1, 10).All(step => Vector3.Distance(Vector3.Lerp(Here, goal, step / 10f), boss.Position) > Berth);

    /// <summary>Whoever comes nearer meanwhile is dealt with first.</summary>
    void Fight(MonsterComponent monster)
    {
        var misses = 0;
        if (IsBoss(monster))
            PrepareFor(monster);
        var isArmed = Weapon != 0;
        Say($"fights {KindOf(monster)} with {Weapon}, {Living().Count(IsAfterHim)} after him");
        for (var rounds = 0; monster.Exists() && monster.IsAlive && !IsInterrupted; rounds++)
        {
            if (rounds > 10 * MostTries || Saved<VitalState>().Health == 0)
                throw new StageException($"The fight with {KindOf(monster)} at {monster.Position} is lost");

            Recover();
            var foe = Attacker() ?? monster;
            var isDisarmed = isArmed && Weapon == 0 && Map != Home;
            if (isDisarmed || IsUnwantedBoss(foe))
                Flee();
            var health = foe.CProperty!.CurHP;
            if (misses > 1 || Vector3.Distance(foe.Position, Here) > Sight)
                Chase(foe, DistanceAfter(misses), () => IsInterrupted);
            Strike(foe);
            misses = foe.CProperty.CurHP < health ? 0 : misses + 1;
            if (misses > MostMisses && spared.Add(foe))
                return;
        }

        Recover();
    }

    /// <summary>Dresses his wounds while nobody is upon him, and takes up the best of his weapons.</summary>
    void PrepareFor(MonsterComponent boss)
    {
        DressWounds();
        var foe = Fighters.Of(Tables, boss.myProperty!.CsvGenerator!);
        var best = Carried.Where(IsWeapon).Append(Weapon)
            .MaxBy(id => Tables.Weapon(id) is { } weapon ? Fighters.Pace(Game.Server, Game.Player, weapon, foe) : 0);
        if (best != Weapon)
            PutOn(best);
    }

    /// <summary>As far as he has bandages, and is left alone.</summary>
    void DressWounds()
    {
        while (Attacker() is null && Saved<VitalState>().HealthInSight < Fit * FullHealth
            && Bags.CountOf(Bandage) > 0)
            Use(Bandage);
    }

    /// <summary>How near he goes up to a foe: with a gun not at once, and nearer when he keeps missing.</summary>
    float DistanceAfter(int misses)
    {
        if (Weapon >= FirstGun && misses < 3)
            return 7;

        return misses < 5 ? 1.9f : 0.7f;
    }

    /// <summary>His last weapon has broken, or a boss is upon him whom he hasn't come for.</summary>
    void Flee()
    {
        Leave();
        throw new StageException("He has fled");
    }

    /// <summary>Fights for a moment, and steps out of blows that he sees coming.</summary>
    void Strike(MonsterComponent foe)
    {
        var place = GroundAttrs.IsGroundBorder(Here, OuterCells) ? Here - Here.Normalized() * Inland : Here;
        for (var end = Time.Now + Clash; Time.Now < end && foe.Exists() && foe.IsAlive && !IsInterrupted && Surroundings.IsUp;)
        {
            BoutSteps.Act([foe, .. Living().Where(other => other != foe && IsUponHim(other))], isWary: true, place);
            Game.Frame();
        }

        BoutSteps.Rest();
        Game.Frame();
    }

    void Chase(MonsterComponent monster, float near, Func<bool> stops)
    {
        var end = Time.Now + LongestChase;
        new Walker(Game).Walk(() => stops() || Time.Now > end || monster.Missing() ? Here : monster.Position, near);
    }

    /// <summary>Dresses his wounds, takes medicine, and takes up another weapon when his own has broken.</summary>
    void Recover()
    {
        if (IsKept)
            return;

        var vitals = Saved<VitalState>();
        if (vitals.Health > 0 && vitals.HealthInSight < HurtInAFight * FullHealth && Saved<Belongings>().Belt.Count > 0)
            Do("key Q", "wait 0.7");
        while (Remedy(vitals.HealthInSight) is > 0 and var remedy)
            Use(remedy);
        if (vitals.Infection >= Ill && Bags.CountOf(Antibiotics) > 0)
            Use(Antibiotics);
        if (Weapon == 0 && Carried.Where(IsWeapon).OrderBy(IsTool).ThenByDescending(id => id).FirstOrDefault() is > 0 and var spare)
            PutOn(spare);
    }

    /// <summary>A first-aid kit for bad wounds, else a bandage; 0 for a sound man, and for one who has neither.</summary>
    int Remedy(int health)
    {
        var part = health / FullHealth;
        if (health == 0 || part >= (Attacker() is null ? Scratched : HurtInAFight))
            return 0;

        int[] remedies = part < Hurt ? [FirstAidKit, Bandage] : [Bandage, FirstAidKit];
        return remedies.FirstOrDefault(remedy => Bags.CountOf(remedy) > 0 && (remedy == Bandage || part < HurtInAFight));
    }

    bool IsTool(int id) => Tables.CSVWeapon.Find(weapon => weapon.iWeaponID == id)!.iLifeDamage > 0;

    static bool IsWeapon(int id) => id is >= FirstTool and < FirstClothes;
}
