using System.Numerics;
using CSV;

namespace Server;

/// <summary>A monster on a map that players share.</summary>
sealed class SharedMonster(long serial, CSVMonsterGenerator kind, CSVMonsterAI habits, Vector3 home)
{
    public long Serial => serial;

    public CSVMonsterGenerator Kind => kind;

    public CSVMonsterAI Habits => habits;

    /// <summary>Where it came from and goes back to.</summary>
    public Vector3 Home { get; } = home;

    public Vector3 Place { get; set; } = home;

    public int Health { get; set; } = kind.iMaxHP;

    public bool IsHunting { get; set; }

    /// <summary>When it can strike again, in the server's milliseconds.</summary>
    public long NextBlow { get; set; }

    /// <summary>When another one takes its place.</summary>
    public long ReturnTime { get; set; }
}
