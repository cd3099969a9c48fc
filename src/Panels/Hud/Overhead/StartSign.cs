using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A player who looks up from his work because somebody is upon him draws his breath, a sign jumps up over his head, and the picture jolts.
/// </summary>
public sealed class StartSign : INUICtrl
{
    const string Template = "UI/MainCity/StartSign", Gasp = "Sound/gasp";

    /// <summary>The row of the jolt.</summary>
    const int Jolt = 1;

    const double Duration = 1.1;
    const float HeightOverGround = 2.15f;

    /// <summary>The first time says what the key does now.</summary>
    const string KnownKey = "HasStarted";

    readonly SceneObject myRoot;
    readonly Camera? uiCamera;
    double shown = Danger.Current.LastStart;

    public StartSign(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        myRoot = UIUtiliy.Make(Template, uiRoot);
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return;

        if (shown != Danger.Current.LastStart)
            Begin(player);
        if (!myRoot.ActiveSelf)
            return;

        if (Time.Now - shown < Duration)
            WorldAnchor.Follow(myRoot, player, HeightOverGround, uiCamera);
        else
            myRoot.SetActive(false);
    }

    void Begin(ISceneUnit player)
    {
        shown = Danger.Current.LastStart;
        myRoot.SetActive(false);
        myRoot.SetActive(true);
        PlaceSound.Play(Gasp, player.Position);
        if (LocalData.Instance.EvtCameraShake.TryGetValue(Jolt, out var jolt))
            Post(CameraMsg.MsgCode.Shake, jolt);
        if (Settings.Current.GetInt(KnownKey) > 0)
            return;

        ShowTip("txt_start");
        Settings.Current.Set(KnownKey, 1);
    }
}
