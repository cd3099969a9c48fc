using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A container that lies on a map. The player opens it by standing near.</summary>
public abstract class NetFarmInMapBox(Vector3 c, float r, long resSrl, int maxCount) : NetInvenBox(maxCount), IGroundFocus
{
    /// <summary>A box with as many slots as the dead have.</summary>
    protected NetFarmInMapBox(Vector3 c, float r, long resSrl)
        : this(c, r, resSrl, LocalData.Instance.Globals.MonsterGridNum)
    {
    }

    public long ResSrl => resSrl;

    public Vector3 Center { get; protected set; } = c;

    public float Radius { get; protected set; } = r;

    /// <summary>The ground cells from which it is reached.</summary>
    public List<int> OccupiedCells { get; } = [];

    /// <summary>The player has looked into it, and left some of it there.</summary>
    public bool IsLeft { get; set; }

    /// <summary>The box can be offered to the player.</summary>
    public abstract bool IsReady { get; }

    public virtual void Init(List<ProtoInventoryItem> items) => InitItems(items);

    public virtual void Update(List<ProtoInventoryItem> items) => UpdateItems(items);
}
