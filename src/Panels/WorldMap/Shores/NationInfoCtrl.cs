using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Slides up from the lower edge and tells about the nation that was clicked.</summary>
public sealed class NationInfoCtrl : INUICtrlMsg
{
    const float SlideTime = 0.4f;

    static readonly Vector3 raised = new(0, 100, 0);

    readonly SceneObject _SelfTran;
    readonly TweenPosition _TweenPos;

    public NationInfoCtrl(SceneObject root)
    {
        _SelfTran = root;
        _TweenPos = root.Find<TweenPosition>("");
        _TweenPos.From = Vector3.Zero;
        _TweenPos.To = raised;
        _TweenPos.Duration = SlideTime;
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.DisplayNationInfo)
            DisplayNationInfo((int)msg.Data!);
    }

    public void DisplayNationInfo(int nationId)
    {
        if (!LocalData.Instance.GlobalMap.TryGetValue(nationId, out var nation))
        {
            MyLog.LogError($"DisplayNationInfo中要显示的国家不存在={nationId}");
            return;
        }

        _SelfTran.Find<Label>("NationName").Text = nation.sNationName;
        _SelfTran.Find<Label>("NationDesc").Text = nation.sNationDesc;
        _SelfTran.Find<Label>("SurvivorNum").Text = $"{nation.iSurvivorNum}";
        _SelfTran.Find<Label>("InfectorNum").Text = $"{nation.iInfectorNum}";
        _SelfTran.Find<Sprite>("NationLogo").Image = nation.sNationInfoLogo;
        _TweenPos.ResetToBeginning();
        _TweenPos.PlayForward();
    }
}
