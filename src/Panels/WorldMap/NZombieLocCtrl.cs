using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows where a wave is on its way to the player's home, and how long it still needs.</summary>
public sealed class NZombieLocCtrl : INUICtrl
{
    /// <summary>
    /// The part of the way on which the marker moves. What lies before is out of the picture, and the rest is left to the sign of the home,
    /// which is clicked to get there.
    /// </summary>
    const float MarkedFrom = 0.4f;
    const float MarkedTo = 0.78f;

    readonly SceneObject myRoot;
    readonly Camera? mUICam;
    readonly Label mMovingTime;
    int mnUIMovingTime = -1;

    public NZombieLocCtrl(SceneObject root, Camera? uiCam)
    {
        myRoot = root;
        mUICam = uiCam;
        mMovingTime = root.Find<Label>("MovingTime");
        root.Find<Button>("Pin").Clicked = static () => Post(UIMsg.MsgCode.ShowTipMsg, NetData.Instance.ZWaveState?.TellMarch());
        OnUpdate();
    }

    public void OnUpdate()
    {
        if (NetData.Instance.ZWaveState is not { IsMarching: true } wave)
        {
            myRoot.SetActive(false);
            return;
        }

        if (wave.TimeLeft != mnUIMovingTime)
        {
            mnUIMovingTime = wave.TimeLeft;
            mMovingTime.Text = Tools.FormatTime_CN_hm(mnUIMovingTime);
        }

        var share = (float)Math.Max(0, wave.TimePast) / Math.Max(1, LocalData.Instance.ZWaveParam.MarchTime);
        myRoot.SetActive(MainMapSceneContainer.ZombieMoveCurve is not { } way || WorldAnchor.Place(myRoot, way.GetPoint(float.Lerp(MarkedFrom, MarkedTo, share)), mUICam));
    }
}
