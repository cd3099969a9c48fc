using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A hint about a building. The one about building at all is shown only once.</summary>
public sealed class BuildFirstTip : BuildNotice
{
    readonly BuildTipData mData;

    public BuildFirstTip(SceneObject uiRoot, BuildTipData data)
        : base(PathDef.HomePanelGroup.FirstBuildTip, uiRoot, data.Text, data.BuildId)
    {
        mData = data;
        _SelfTran.Find<Button>("OkBtn").Clicked = _SelfTran.Find<Button>("Mask").Clicked = OnOkBtnclick;
    }

    void OnOkBtnclick()
    {
        if (mData.BuildId == 0)
            NetData.Instance.HomeData?.FirstTip = false;
        Post(UIMsg.MsgCode.CloseFirstBuildTip);
    }
}
