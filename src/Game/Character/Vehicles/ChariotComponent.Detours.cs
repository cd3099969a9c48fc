using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Character;

partial class ChariotComponent
{
    /// <summary>Metres from the body at which a way counts as crossing it.</summary>
    const float Graze = 0.12f;

    /// <summary>
    /// Where the vehicle is parked, people go round it. It closes no cells: on those it could neither drive off nor be seen by monsters.
    /// </summary>
    void BarWay() => Grids.Current.Roadblock = IsDriven
        ? null
        : new Roadblock(Position, Direction.HorizonDirection().Normalized(), new Vector2(Half.X + Graze, Half.Z + Graze));
}
