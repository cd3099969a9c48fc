using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A player who looks up from his work because somebody is upon him draws his breath, a sign jumps up over his head, and the picture jolts.
/// As long as he only holds the key for his work, the one for his weapon stands there.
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

    readonly SceneObject myRoot, mark, betterKey;
    readonly Camera? uiCamera;
    double shown = Danger.Current.LastStart;

    public StartSign(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        myRoot = UIUtiliy.Make(Template, uiRoot);
        mark = myRoot.Find("Mark")!;
        betterKey = myRoot.Find("Space")!;
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        if (shown != Danger.Current.LastStart)
            Begin(player);
        var isFresh = Time.Now - shown < Duration;
        var isClumsy = !isFresh && player.IsClumsy;
        myRoot.SetActive(isFresh || isClumsy);
        if (!myRoot.ActiveSelf)
            return;

        mark.SetActive(isFresh);
        betterKey.SetActive(isClumsy);
        WorldAnchor.Follow(myRoot, player, HeightOverGround, uiCamera);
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
