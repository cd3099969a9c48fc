using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The building that lists the player's friends.</summary>
public sealed class NetHomeBuildFriend(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.ToggleFriendPanel);
    }
}
