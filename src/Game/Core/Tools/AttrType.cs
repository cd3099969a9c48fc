namespace Zell.Utils;

/// <summary>Kinds of attributes by number.</summary>
public static class AttrType
{
    public const int TFight = -1;
    public const int TNone = 0;
    public const int TMaxHP = 1;
    public const int TMaxHPAdd = 2;
    public const int TMaxHPAddRate = 3;
    public const int TMaxHPAddAllRate = 4;
    public const int TMaxHPAddFinalRate = 5;
    public const int TAttack = 6;
    public const int TAttackAdd = 7;
    public const int TAttackAddRate = 8;
    public const int TAttackAddAllRate = 9;
    public const int TAttackAddFinalRate = 10;
    public const int TDefense = 11;
    public const int TDefenseAdd = 12;
    public const int TDefenseAddRate = 13;
    public const int TDefenseAddAllRate = 14;
    public const int TDefenseAddFinalRate = 15;
    public const int TAccurate = 16;
    public const int TAccurateAdd = 17;
    public const int TAviod = 18;
    public const int TAviodAdd = 19;
    public const int TBlock = 20;
    public const int TBlockAdd = 21;
    public const int TBlockAddRate = 22;
    public const int TBlockDef = 23;
    public const int TBlockDefAdd = 24;
    public const int TCriticalRate = 25;
    public const int TCriticalRateAdd = 26;
    public const int TCriticalRateDef = 27;
    public const int TCriticalRateDefAdd = 28;
    public const int TCritical = 29;
    public const int TCriticalAdd = 30;
    public const int TCriticalDef = 31;
    public const int TCriticalDefAdd = 32;
    public const int TArmorBreak = 33;
    public const int TArmorBreakAdd = 34;
    public const int TArmorBreakAddRate = 35;
    public const int TArmorBreakDef = 36;
    public const int TArmorBreakDefAdd = 37;
    public const int THPRecover = 38;
    public const int TStrength = 39;
    public const int TAgility = 40;
    public const int TPhysique = 41;
    public const int TWisdom = 42;
    public const int TFinalDamageAdd = 43;
    public const int TFinalDamageReduce = 44;
    public const int TArmorBreakDamage = 45;
    public const int TMoveSpeed = 50;
}
