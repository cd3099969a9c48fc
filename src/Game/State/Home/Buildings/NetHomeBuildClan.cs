using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The building that leads to the clans.</summary>
public sealed class NetHomeBuildClan(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.OpenClans);
    }
}
