using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The postbox.</summary>
public sealed class NetHomeBuildMail(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.OnOpenBuildMail, BuildSrl);
    }
}
