using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>A monster on a map that players share.</summary>
public sealed class SharedMonster : SharedUnit
{
    /// <summary>For so long somebody great goes for a player who shoots at him, and after so long he does so again.</summary>
    const int Fury = 5 * Second, Wrath = 10 * Second;

    /// <summary>Metres that no blow reaches.</summary>
    const float Afar = 6;

    readonly List<MonsterAttack> firstHalf, secondHalf;
    long furyBegan = -Wrath;

    internal SharedMonster(TableSet tables, long serial, CSVMonsterGenerator kind, CSVMonsterAI habits, Vector3 home)
    {
        Kind = kind;
        Habits = habits;
        Home = home;
        Haunt = home;
        Place = home;
        Health = kind.iMaxHP;
        Fighter = new FighterInfo { fightertype = SharedMap.MonsterKind, dataid = serial };
        firstHalf = AttacksOf(tables, habits);
        secondHalf = tables.CSVMonsterAI.Find(row => row.iAIID == kind.iAI2) is { } later ? AttacksOf(tables, later) : firstHalf;
        LastAttack = MonsterAttack.Of(tables, habits.iDeadSkill);
    }

    public override FighterInfo Fighter { get; }

    public override bool IsUp => Health > 0;

    public long Serial => Fighter.dataid;

    public CSVMonsterGenerator Kind { get; }

    public int Health { get; set; }

    internal CSVMonsterAI Habits { get; }

    /// <summary>Where it came from.</summary>
    internal Vector3 Home { get; }

    /// <summary>Round this place it strolls and hunts: its home, until somebody strikes it from beyond the end of its chase.</summary>
    internal Vector3 Haunt { get; set; }

    /// <summary>It belongs to the map: when it has fallen, another one takes its place.</summary>
    internal bool IsNative { get; init; }

    /// <summary>Another monster has called it. It carries nothing, or a long fight would bury the ground in loot.</summary>
    internal bool IsCalled { get; set; }

    /// <summary>Some fight in another way once they have lost half of their health.</summary>
    internal List<MonsterAttack> Attacks => 2 * Health > Kind.iMaxHP ? firstHalf : secondHalf;

    /// <summary>What it does as it falls. The clients play that unasked.</summary>
    internal MonsterAttack? LastAttack { get; }

    internal MoveInfo.AiState State { get; set; }

    internal float Speed => State == MoveInfo.AiState.TRASE_STATE ? Kind.fChaseSpeed : Kind.fWalkSpeed;

    /// <summary>The blow for which it winds up.</summary>
    internal (MonsterAttack Attack, SharedUnit Prey, long Time)? Swing { get; set; }

    /// <summary>The rest of a combo; null for nothing.</summary>
    internal MonsterAttack? NextBlow { get; set; }

    /// <summary>Null while it doesn't burn.</summary>
    internal MonsterFire? Fire { get; set; }

    /// <summary>When it last struck, was struck or had a way to whom it is after.</summary>
    internal long LastHope { get; set; }

    /// <summary>Until then it goes for nobody of its own accord.</summary>
    internal long RestsUntil { get; set; }

    internal long NextStroll { get; set; }

    internal long FallTime { get; set; }

    /// <summary>Everybody who has hurt it.</summary>
    internal HashSet<Player> Strikers { get; } = [];

    /// <summary>Nobody shoots at somebody great from behind his friends for long: whoever else strikes that one meanwhile doesn't hold him.</summary>
    public override void Answer(SharedUnit attacker, long now)
    {
        if (now < furyBegan + Fury && Enemy is { IsUp: true })
            return;

        Enemy = attacker;
        if (now >= furyBegan + Wrath && Kind.IsGreat() && attacker is SharedPlayer { IsNeighbour: false }
            && DistanceTo(attacker.Place) > Afar)
            furyBegan = now;
    }

    static List<MonsterAttack> AttacksOf(TableSet tables, CSVMonsterAI habits) =>
        [.. habits.iListSkills.Select(id => MonsterAttack.Of(tables, id)).OfType<MonsterAttack>().Where(static attack => attack.IsChosen)];
}

/// <summary>A building for which monsters go.</summary>
/// <param name="radius">Metres from its place to its walls.</param>
/// <param name="stands">Whether something is left of it.</param>
/// <param name="suffer">Takes the damage of a blow.</param>
public sealed class SharedTarget(float radius, Func<bool> stands, Action<int> suffer) : SharedUnit
{
    public override FighterInfo Fighter { get; } = new();

    public override bool IsUp => stands();

    public float Radius => radius;

    internal void Suffer(int damage) => suffer(damage);
}

/// <summary>A fire on a monster.</summary>
/// <param name="Lighter">The fighter who has lit it.</param>
/// <param name="Harm">What it takes each second.</param>
/// <param name="Next">When it takes that again.</param>
/// <param name="End">When it goes out.</param>
sealed record MonsterFire(SharedPlayer Lighter, int Harm, long Next, long End);
