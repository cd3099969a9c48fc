using Zell.Scene;

namespace Zell.Character;

partial class TargetResult
{
    /// <summary>Metres within which somebody comes before those who are farther away, however strong they are.</summary>
    const float Close = 3.5f;

    /// <summary>
    /// The preferred one within so many metres, or null. Nobody behind a wall or a shut door is chosen while another can be struck. The player
    /// minds him only if he is right behind it, and rather than somebody far off if he gets round to him.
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
                hidden ??= target;
            else if (target.Distance <= Close)
                return target;
            else
                best = target;
        }

        if (owner is not MainPlayerComponent player || hidden is null)
            return best ?? hidden;
        if (player.GetsRoundTo(hidden, best))
            return hidden;
        return best ?? (hidden.Distance <= Close ? hidden : null);
    }
}
