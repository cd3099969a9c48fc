/*
 * Resets the message for its next use, clearing curpos in place if there is one.
 */
using Zell;

namespace Game.ServerCore.pb;

public partial class C2SUdpCheckMove : IReference
{
    public void Clear()
    {
        curpos?.Clear();
        sceneid = 0;
        tick = 0;
    }
}
