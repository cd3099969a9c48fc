using System.Numerics;
using Zell.Scene;

namespace Zell.Character;

/// <summary>What a skill was cast at, as it stood at that moment.</summary>
public struct SkillTargetMark(ISceneUnit unit)
{
    public enum ETargetType
    {
        None = 0,
        Unit = 1,
        Point = 2,
    }

    public ETargetType TargetType { get; set; }

    public int UnitSrl { get; set; } = unit.Srl;

    public Vector3 Pos { get; set; } = unit.Position;

    public Vector3 Dir { get; set; } = unit.Direction;
}
