using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The diary's button on the world map.</summary>
public sealed class MapDiaryBtnCtrl : DiaryButton, INUICtrlMsg
{
    public MapDiaryBtnCtrl(SceneObject parent) : base(UIUtiliy.Make(PathDef.DiaryPanelGroup.MapDiaryBtn, parent))
    {
        myRoot.Find<Label>("Label").Text = LocalData.Instance.GetString("txt_DiaryBtn_Lab");
        CheckResTipsState();
    }

    public void OnUpdate() => OnSelfUpdate();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.ShowDiaryPanel or UIMsg.MsgCode.RefreshTaskInfo)
            CheckResTipsState();
    }
}
