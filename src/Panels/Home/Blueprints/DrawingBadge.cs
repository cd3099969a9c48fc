/*
 * Shows on a button how many blueprints the player could make now, and hides the sign at 0.
 * Messages only mark the count as stale; OnUpdate recounts when countedAt differs from
 * NetInvenBox.Changes, so several messages between two updates cost one count.
 */
using System.Globalization;
using Engine;
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Counts on a button what the player could make right now.</summary>
public sealed class DrawingBadge(SceneObject sign) : INUICtrlMsg
{
    const int Stale = -1;

    readonly Label _PointLabel = sign.Find<Label>("PointLabel");
    int countedAt = Stale;

    public static int CountMakeable()
    {
        if (NetData.Instance.MainPlayerData is not { Drawing: { } drawings } player)
            return 0;

        var count = 0;
        foreach (var drawing in drawings.GetAllDrawingList())
        {
            // The order matters: Draw is read only for learnt blueprints, and CheckDrawingCanMake
            // runs only for those within the player's level.
            if (drawing.IsStudy && drawing.Draw!.iStudyRoleLevel <= player.Level && drawings.CheckDrawingCanMake(drawing.DrawingId))
                count++;
        }
        return count;
    }

    public void ProcessMsg(Messages.UIMsg msg)
    {
        if (msg.Code is Code.RefreshPlayerInfo or Code.PlayerRelive or Code.RefreshPocket or Code.RefreshDrawingRecipe
            or Code.ReceiveNewRecipe)
            countedAt = Stale;
    }

    /// <summary>Counts once a frame at most, however much has changed.</summary>
    public void OnUpdate()
    {
        if (countedAt == NetInvenBox.Changes)
            return;

        countedAt = NetInvenBox.Changes;
        var count = CountMakeable();
        sign.SetActive(count > 0);
        _PointLabel.Plain = count.ToString(CultureInfo.InvariantCulture);
    }
}
