using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Story;

partial class Settler
{
    const int FirstAidKit = 3110;
    const int Antibiotics = 3105;
    const int Chocolate = 3075;
    const int Hand = 1;
    const int FirstWeapon = 2010;
    const int FirstGun = 2100;
    const int FirstClothes = 2500;
    const int Hurt = 35;
    const int HurtInAFight = 58;
    const int Ill = 50;
    const int Hungry = 30;
    const int BossHealth = 1000;
    const int LongestWay = 300;
    const int LongestChase = 8;
    const int MostMisses = 10;
    const int EdgeCells = 2;

    /// <summary>Metres kept from a boss who isn't wanted.</summary>
    const float Berth = 18;

    /// <summary>Those whom he can't get at, such as behind a shut door.</summary>
    readonly HashSet<MonsterComponent> spared = [];

    int Weapon => Saved<Belongings>().Worn.GetValueOrDefault(Hand)?.itemId ?? 0;

    /// <summary>The guide speaks, or the wave is over.</summary>
    bool IsInterrupted => NetData.Instance.GuideInfo?.CurGuide is not null || (Map == Home && Saved<WaveState>().Wave is null);

    /// <summary>Leaves the map at its nearest edge, and goes to a place. A vehicle is "Bike" or "Car".</summary>
    public void Approach(int mapId, string vehicle = "")
    {
        if (Map != 0)
            Leave();
        Heed();
        if (Saved<LocationState>().Map == mapId)
            return;

        var position = play.Host.Tables.CSVMapConfig.Find(row => row.iMapID == mapId)!.fArrPosition;
        var grip = new Vector2(Screen.Current.Width, Screen.Current.Height) / 2;
        Game.Hands.Touch(Look(new Vector3(position[0], 0, position[1]), way => Game.Hands.Drag(grip, grip - way)));
        Do("wait 0.5");
        if (Sees($"MapInfo/{vehicle}") && vehicle != "")
            Do($"click MapInfo/{vehicle}");
        Do($"click {vehicle}MoveBtn", $"until saved.LocationState.Map = {mapId} within 3");
        Game.Until(() => Sees("MapPanel/\"You are at\""), "the end of the way", LongestWay, 0.5f);
        Heed();
    }

    public void Travel(int mapId, string vehicle = "")
    {
        Approach(mapId, vehicle);
        Do("click MapCell/EnterBtn", "until scene != \"MainMap\"", "until MainMenuPanel", "include _arrived");
        Heed();
    }

    /// <summary>Fights one kind, or all but the bosses, for as long as they, his weapons and his medicine last.</summary>
    public void Prowl(int kind)
    {
        while (Weapon != 0 && Bags.CountOf(FirstAidKit) > 1
            && Prey(monster => kind == 0 ? IsClearOfBosses(monster.Position) : KindOf(monster) == kind) is { } prey)
        {
            Chase(prey, 6, () => Attacker() is not null);
            Fight(Attacker() ?? prey);
            Heed();
        }
    }

    /// <summary>Walks to a place, opens the door that may be there, and fights all within sight. Not after he has woken at home.</summary>
    public void Storm(Vector3 place)
    {
        if (Map == Home)
            return;

        Repeat($"He doesn't get to {place}", () =>
        {
            Heed();
            new Walker(Game).Walk(() => Attacker() is null ? place : Here, 0.6f);
            return Attacker() is null;
        });
        Do("key E", "wait 2");
        if (Sees("BagPanel"))
            Close();
        Prowl(0);
    }

    /// <summary>Eats, and lays in medicine.</summary>
    public void Provision(int kits)
    {
        if (Saved<VitalState>() is { Hunger: < Hungry } or { Thirst: < Hungry })
        {
            Obtain((Berries, Stack));
            Use(Berries, Stack);
        }

        if (Saved<VitalState>().Mind < Hungry)
        {
            Buy(Chocolate, 1);
            Use(Chocolate, Bags.CountOf(Chocolate));
        }

        Buy(FirstAidKit, kits);
        Buy(Antibiotics, 2);
    }

    static int KindOf(MonsterComponent monster) => monster.myProperty?.CsvGenerator?.iID ?? 0;

    static bool IsBoss(MonsterComponent monster) => monster.myProperty?.CsvGenerator?.iMaxHP >= BossHealth;

    static bool IsAfterHim(MonsterComponent monster) => monster.mnLockedTargetSrl == SceneUnitContainer.MainPlayer?.Srl;

    static Vector3 EdgeTowards(float degrees)
    {
        var place = Here;
        var step = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(degrees));
        while (!GroundAttrs.IsGroundBorder(place, EdgeCells))
            place += step;
        return place;
    }

    IEnumerable<MonsterComponent> Living() => SceneUnitContainer.Mobs.OfType<MonsterComponent>()
        .Where(monster => monster is { IsAlive: true, CProperty.Faction: EFaction.Monster } && !spared.Contains(monster))
        .OrderBy(monster => Vector3.Distance(monster.Position, Here));

    /// <summary>Hares and geese are left in peace.</summary>
    MonsterComponent? Prey(Func<MonsterComponent, bool> fits) =>
        Living().FirstOrDefault(monster => KindOf(monster) / 100 != 2 && fits(monster));

    MonsterComponent? Attacker() => Living().TakeWhile(monster => Vector3.Distance(monster.Position, Here) < 6)
        .FirstOrDefault(monster => IsAfterHim(monster) || KindOf(monster) / 100 == 1);

    bool IsClearOfBosses(Vector3 goal) => Prey(IsBoss) is not { } boss
        || Enumerable.Range(1, 10).All(step => Vector3.Distance(Vector3.Lerp(Here, goal, step / 10f), boss.Position) > Berth);

    void Leave()
    {
        var walker = new Walker(Game);
        var edge = Enumerable.Range(0, 36).Select(i => EdgeTowards(i * 10))
            .OrderBy(place => !IsClearOfBosses(place)).ThenBy(place => Vector3.Distance(place, Here)).First(walker.CanReach);
        walker.Walk(() => edge, 0.6f);
        Do("include _worldmap");
    }

    /// <summary>Whoever comes nearer meanwhile is dealt with first.</summary>
    void Fight(MonsterComponent monster)
    {
        var misses = 0;
        for (var rounds = 0; monster.Exists() && monster.IsAlive && !IsInterrupted; rounds++)
        {
            if (rounds > 10 * MostTries || Saved<VitalState>().Health == 0)
                throw new StageException($"The fight with {KindOf(monster)} at {monster.Position} is lost");

            Recover();
            var foe = Attacker() ?? monster;
            var health = foe.CProperty!.CurHP;
            Chase(foe, Weapon >= FirstGun && misses < 3 ? 7 : misses < 5 ? 1.9f : 0.7f, () => IsInterrupted);
            Input.Current.KeyDown(Key.Space);
            Game.Run(0.6);
            Input.Current.KeyUp(Key.Space);
            Game.Frame();
            misses = foe.CProperty.CurHP < health ? 0 : misses + 1;
            if (misses > MostMisses && spared.Add(foe))
                return;
        }

        Recover();
    }

    void Chase(MonsterComponent monster, float near, Func<bool> stops)
    {
        var end = Time.Now + LongestChase;
        new Walker(Game).Walk(() => stops() || Time.Now > end || monster.Missing() ? Here : monster.Position, near);
    }

    void Recover()
    {
        if (IsInterrupted)
            return;

        var vitals = Saved<VitalState>();
        if (vitals.Health < (Attacker() is null ? Hurt : HurtInAFight) && Bags.CountOf(FirstAidKit) > 0)
            Use(FirstAidKit);
        if (vitals.Infection >= Ill && Bags.CountOf(Antibiotics) > 0)
            Use(Antibiotics);
        if (Weapon == 0 && Carried.Where(id => id is >= FirstWeapon and < FirstClothes).DefaultIfEmpty().Max() is > 0 and var spare)
            PutOn(spare);
    }
}
