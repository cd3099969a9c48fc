using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The table at which the player is treated.</summary>
public sealed class NetHomeBuildHealth(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        if (!IsInOwnHome)
            return;

        PlayInteractiveSound();
        Post(UIMsg.MsgCode.OnOpenBuildHealth, BuildSrl);
    }
}
