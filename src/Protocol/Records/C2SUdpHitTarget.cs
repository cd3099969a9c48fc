/*
 * Resets the message for its next use; hitPos and opfighter may be null and are then skipped.
 */
using Zell;

namespace Game.ServerCore.pb;

public partial class C2SUdpHitTarget : IReference
{
    public void Clear()
    {
        aimfighter.Clear();
        skillid = 0;
        bulletid = 0;
        hitPos?.Clear();
        opfighter?.Clear();
    }
}
