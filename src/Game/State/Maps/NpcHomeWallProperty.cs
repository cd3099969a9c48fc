using Zell.Messages;

namespace Zell.GameData;

/// <summary>A wall of somebody else's home. It shows its hit points, and blows alone never use it up.</summary>
public sealed class NpcHomeWallProperty(MapResourceConfig data, int curHp) : NetFarmResProperty(data, curHp)
{
    public override void OnNetDamaged(int curHp)
    {
        if (curHp < CurHealth)
            Post(UIMsg.MsgCode.UpdateMonsterHp, new UICharacterData(UnitSrl, curHp, CollectData?.iMaxHP ?? 0));
        CurHealth = curHp;
    }
}
