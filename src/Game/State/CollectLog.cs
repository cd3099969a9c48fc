using CSV;
using Engine;

namespace Zell.GameData;

/// <summary>Remembers on this device which first finds a player has made, so that they are pointed out only once.</summary>
public sealed class CollectLog
{
}
