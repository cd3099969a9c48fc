using System.Numerics;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Character;

/// <summary>Kneels at a box of a map or of a raided home, and has the display count the time.</summary>
public sealed class DelayCastOpenchest(
    MainPlayerComponent owner, long resSrl, Vector3 move2Pos, Vector3 chestC, float duration, OpenChestData.OpenType tOpen)
    : ArrivalAction(owner)
{
    /// <summary>The condition of a step of the guide that must not be interrupted while the box opens.</summary>
    const int GuardedStep = 2;

    protected override void Act()
    {
        Post(UIMsg.MsgCode.OpenChest, new OpenChestData(move2Pos, duration, resSrl, tOpen));
        mOwner.FaceAtOnce(chestC);
        mOwner.SetOpenChestMotionState();
        if (NetData.Instance.GuideInfo?.CurGuide is { Data.iCompleteCondtion1: GuardedStep })
            Post(UIMsg.MsgCode.ShowHideFullScreenMask, true);
    }
}
