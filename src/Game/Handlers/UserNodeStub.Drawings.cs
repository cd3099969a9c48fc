/*
 * Keeps the player's recipes in step with the server when one is studied, some are added or the
 * points are reset, and then has the UI refresh. The posts go out even if no drawing data exists
 * yet.
 */
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoStudyResponse(PBCMD code, ProtoStudyResponse ret)
    {
        State.MainPlayerData?.Drawing?.AddStudyRecipe(ret.drawingId);
        Post(UIMsg.MsgCode.ReceiveNewRecipe, ret.drawingId);
    }

    protected override void OnProtoAddDrawingResponse(PBCMD code, ProtoAddDrawingResponse ret)
    {
        State.MainPlayerData?.Drawing?.AddDrawingRecipes(ret.drawings);
        Post(UIMsg.MsgCode.RefreshDrawingRecipe);
    }

    protected override void OnProtoResetPointSucResponse(PBCMD code, ProtoResetPointSucResponse ret)
    {
        State.MainPlayerData?.Drawing?.ResetDrawingRecipes();
        Post(UIMsg.MsgCode.RefreshDrawingRecipe);
    }
}
