using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the blueprint that the player has just learnt. It goes with the panel that it hangs in.</summary>
public sealed class ReceiveDrawingRecipe
{
    readonly SceneObject _ReceiveGo;
    int _DrawingId;

    public ReceiveDrawingRecipe(SceneObject parent)
    {
        _ReceiveGo = UIUtiliy.Make(PathDef.Drawing.DrawingReceive, parent);
        _ReceiveGo.Find<Button>("btnOk").Clicked = _ReceiveGo.Find<Button>("mask").Clicked = OnBtnClick;
        _ReceiveGo.SetActive(false);
    }

    public void RefreshDrawingInfo(int drawingId)
    {
        var tables = LocalData.Instance;
        if (_ReceiveGo.Missing() || !tables.Drawing.TryGetValue(drawingId, out var row))
        {
            MyLog.LogError($"ReceiveDrawingRecipe中有不存在的图纸id或_ReceiveGo为null={drawingId}");
            return;
        }

        _DrawingId = drawingId;
        _ReceiveGo.SetActive(true);
        var name = tables.LanguageParseData.GetStringFromNowLanguage(row.sDrawingName);
        _ReceiveGo.Find<Label>("txt_head").Text = TextFormat.Fill(tables.GetString("txt_study_drawing"), name);
        _ReceiveGo.Find<Label>("txt_content").Text = row.sDesc;
        _ReceiveGo.Find<Sprite>("ItemIcon").Image = row.sIcon;
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_DrawingUnlock);
    }

    void OnBtnClick()
    {
        _ReceiveGo.SetActive(false);
        Post(UIMsg.MsgCode.RefreshDrawingRecipe);
        Post(UIMsg.MsgCode.SelectDrawingItem, new UIDrawItemData(_DrawingId, true));
    }
}
