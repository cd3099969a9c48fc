/*
 * Makes its box once, hidden, and uses it again for each blueprint. RefreshDrawingInfo fills and
 * shows it; the end of the tween or a click on the button runs Close, which hides the box but
 * keeps it.
 */
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows for a moment which blueprint the player has learnt. A click on it sends it away at once.</summary>
public sealed class ReceiveDrawingRecipe
{
    readonly SceneObject _ReceiveGo;
    readonly TweenPosition leaving;

    public ReceiveDrawingRecipe(SceneObject parent)
    {
        _ReceiveGo = UIUtiliy.Make(PathDef.Drawing.DrawingReceive, parent);
        _ReceiveGo.Find<Button>("btnOk").Clicked = Close;
        leaving = _ReceiveGo.Find<TweenPosition>("");
        leaving.Finished.Add(Close);
        _ReceiveGo.SetActive(false);
    }

    /// <summary>
    /// An id that the table lacks, or a box that is gone, is only logged: nothing is shown, played
    /// or posted.
    /// </summary>
    public void RefreshDrawingInfo(int drawingId)
    {
        var tables = LocalData.Instance;
        if (_ReceiveGo.Missing() || !tables.Drawing.TryGetValue(drawingId, out var row))
        {
            MyLog.LogError($"ReceiveDrawingRecipe中有不存在的图纸id或_ReceiveGo为null={drawingId}");
            return;
        }

        _ReceiveGo.SetActive(true);
        leaving.PlayForward();
        // The box may still be on its way out for the previous blueprint, so the tween starts over
        // for this one.
        leaving.ResetToBeginning();
        var name = tables.LanguageParseData.GetStringFromNowLanguage(row.sDrawingName);
        _ReceiveGo.Find<Label>("txt_head").Text = TextFormat.Fill(tables.GetString("txt_study_drawing"), name);
        _ReceiveGo.Find<Sprite>("ItemIcon").Image = row.sIcon;
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_DrawingUnlock);
        Post(UIMsg.MsgCode.RefreshDrawingRecipe);
        Post(UIMsg.MsgCode.SelectDrawingItem, new UIDrawItemData(drawingId, true));
    }

    void Close() => _ReceiveGo.SetActive(false);
}
