/*
 * Resets the message for its next use, clearing srcpos and dir in place where present.
 */
using Zell;

namespace Game.ServerCore.pb;

public partial class C2SUdpRoleStop : IReference
{
    public void Clear()
    {
        srcpos?.Clear();
        dir?.Clear();
        sceneid = 0;
        tick = 0;
    }
}
