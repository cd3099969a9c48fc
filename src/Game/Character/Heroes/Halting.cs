using Engine;

namespace Zell.Character;

/// <summary>
/// Tells when somebody has stood still for a moment, once for each time. Then his heroes come to his side, so that friends see them where he does.
/// </summary>
public sealed class Halting
{
    const double Moment = 1;

    double lastStep;
    bool isTold;

    public bool IsDue(CharacterMovable player)
    {
        if (player.IsMoving)
        {
            lastStep = Time.Now;
            isTold = false;
        }

        if (isTold || Time.Now - lastStep < Moment)
            return false;

        isTold = true;
        return true;
    }
}
