using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A container that lies on a map. The player opens it by standing near.</summary>
public abstract class NetFarmInMapBox(Vector3 c, float r, long resSrl, int maxCount) : NetInvenBox(maxCount), IGroundFocus
{
    /// <summary>Seconds in which the server has answered and the player has read what he couldn't take.</summary>
    const double Answer = 3;

    double lackedRoomAt = double.PositiveInfinity;

    /// <summary>A box with as many slots as the dead have.</summary>
    protected NetFarmInMapBox(Vector3 c, float r, long resSrl)
        : this(c, r, resSrl, LocalData.Instance.Globals.MonsterGridNum)
    {
    }

    public long ResSrl => resSrl;

    public virtual Vector3 Center { get; protected set; } = c;

    public float Radius { get; protected set; } = r;

    /// <summary>The ground cells from which it is reached.</summary>
    public List<int> OccupiedCells { get; } = [];

    /// <summary>
    /// The player has looked into it, and left some of it there. What he only lacked room for he wants again as soon as there is some.
    /// </summary>
    public bool IsLeft
    {
        get => field && !(Time.Now - lackedRoomAt > Answer && FitsNow);
        set;
    }

    /// <summary>The player has room for something in it.</summary>
    public bool FitsNow => NetData.Instance.MainPlayerData?.Inventory is { } bags
        && Items.Any(item => bags.Pocket.CanAddItem(item.csvData.iItemID) || bags.ExtraBag.CanAddItem(item.csvData.iItemID));

    /// <summary>The box can be offered to the player.</summary>
    public abstract bool IsReady { get; }

    /// <summary>The player takes all that he has room for.</summary>
    public void LeaveForRoom()
    {
        IsLeft = true;
        lackedRoomAt = Time.Now;
    }

    /// <summary>The player doesn't get what is still in it, whatever room he has.</summary>
    public void LeaveForGood()
    {
        IsLeft = true;
        lackedRoomAt = double.PositiveInfinity;
    }

    public virtual void Init(List<ProtoInventoryItem> items) => InitItems(items);

    public virtual void Update(List<ProtoInventoryItem> items) => UpdateItems(items);
}
