/*
 * Holds a hostile person's goods, and is offered to the player only while something is in it.
 */
using System.Numerics;

namespace Zell.GameData;

/// <summary>What a hostile person carries.</summary>
public sealed class NpcPlayerBag(Vector3 c, float r, long resId) : NetFarmInMapBox(c, r, resId)
{
    public long NpcResId => ResSrl;

    public override bool IsReady => !Empty;
}
