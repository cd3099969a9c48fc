using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>What a dead monster has in its pockets.</summary>
public sealed class ResBag(Vector3 c, float r, long resSrl) : NetFarmInMapBox(c, r, resSrl)
{
    /// <summary>Seconds in which a player who presses the key means what the last one to fall has left.</summary>
    const double News = 4;

    readonly double since = Time.Now;
    bool mbReady;

    /// <summary>Somebody great has left it, which is to be seen from far off.</summary>
    public bool IsGreat { get; init; }

    public bool IsFresh => Time.Now - since < News;

    public override bool IsReady => mbReady && !Empty;

    public override void Init(List<ProtoInventoryItem> items)
    {
        // The player's late self has all that he wore and carried.
        if (items.Count > GetMaxCount())
            ResetMaxCount(items.Count);
        base.Init(items);
        mbReady = true;
        Post(UIMsg.MsgCode.AddMiniMapMonsterBox, ResSrl);
    }

    public override void Update(List<ProtoInventoryItem> items)
    {
        if (mbReady)
            base.Update(items);
        else
            Init(items);
    }
}
