/*
 * Carries a unit's hit points; since MaxHP is a float, CurHP / MaxHP keeps its fraction: 50 of 200
 * gives 0.25.
 */
namespace Zell.Messages;

/// <summary>A unit's hit points.</summary>
public sealed class UICharacterData(int unitSrl, int curHP, float maxHP)
{
    public int UnitSrl { get; set; } = unitSrl;

    public int CurHP { get; set; } = curHP;

    public float MaxHP { get; set; } = maxHP;
}
