using System.Numerics;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>What a dead monster has in its pockets.</summary>
public sealed class ResBag(Vector3 c, float r, long resSrl) : NetFarmInMapBox(c, r, resSrl)
{
    bool mbReady;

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
