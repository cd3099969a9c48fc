using Zell.Scene;

namespace Zell.Character;

partial class TargetResult
{
    /// <summary>Metres within which somebody comes before those who are farther away, however strong they are.</summary>
    const float Close = 3.5f;

    /// <summary>
    /// The preferred one within so many metres, or null. Nobody behind a wall or a shut door is chosen while another can be struck, and the
    /// player minds him only if he is right behind it.
    /// </summary>
    public Target? Choose(float sight)
    {
        Target? best = null, hidden = null;
        for (var i = 0; i < Count; i++)
        {
            var target = Targets[i];
            if (target.Distance > sight || (best is not null && target.Distance > Close))
                continue;

            if (SceneUnitContainer.GetUnit<CharacterCombat>(target.UnitSrl) is not { } unit || AttackCheck.IsWalledOff(owner, unit))
                hidden ??= target.Distance <= Close || owner is not MainPlayerComponent ? target : null;
            else if (target.Distance <= Close)
                return target;
            else
                best = target;
        }

        return best ?? hidden;
    }
}
