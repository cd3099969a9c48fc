/*
 * Zeroes dataid and fightertype in place, so that the object can be used again.
 */
namespace Game.ServerCore.pb;

public partial class FighterInfo
{
    internal void Clear()
    {
        dataid = 0;
        fightertype = 0;
    }
}
