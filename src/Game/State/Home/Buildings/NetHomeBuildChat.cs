using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The building that opens the chat.</summary>
public sealed class NetHomeBuildChat(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.ToggleChatPanel);
    }
}
