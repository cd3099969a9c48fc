/*
 * Applies achievement progress and claimed rewards to the player's achievement data and has the UI
 * redraw the item and its red sign. Both handlers do nothing until that data exists.
 */
using Game.ServerCore.pb;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoAchieveInfoChangeResponse(PBCMD code, ProtoAchieveInfoChangeResponse ret)
    {
        if (State.NetAchieveData is not { } achievements)
            return;

        // Read before the change, since afterwards the old value is gone; the sign is refreshed
        // only when it flips.
        var wasRed = achievements.ShowAchieveRedSign;
        achievements.CompleteAchieve(ret.achieveType, ret.completeNum);
        if (achievements.ShowAchieveRedSign != wasRed)
            Post(Code.RefreshAchievementRedSign);
        Post(Code.UpdateAchievementItem, ret.achieveType);
    }

    protected override void OnProtoReceiveAchieveRewardResponse(PBCMD code, ProtoReceiveAchieveRewardResponse ret)
    {
        if (State.NetAchieveData is not { } achievements)
            return;

        achievements.RecieveAchieveAward(ret.achieveType, ret.completeNum);
        // Runs after the award is recorded, so the waiting code sees the new state.
        RunAwaiting(ret);
        Post(Code.UpdateAchievementItem, ret.achieveType);
        Post(Code.RefreshAchievementRedSign);
    }
}
