using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Flashes the edges of the screen when the player loses health while little is left, or while he looks at a panel.</summary>
public sealed class NUIDamageOverlay : INUICtrlMsg
{
    const int Unknown = -1;

    /// <summary>A flash begins anew only when this part of it has passed.</summary>
    const float RestartPart = 0.5f;

    /// <summary>Above all panels and boxes, which only its inner edge covers.</summary>
    const int OverPanels = 40;
    const float Wide = 1.16f;

    readonly SceneObject mOverlayRoot;
    readonly int depthInWorld;
    readonly TweenAlpha? mTweenAlphaOnce;
    int mnRecentHP = Unknown;
    bool isPlaying;

    public NUIDamageOverlay(SceneObject uiRoot)
    {
        mOverlayRoot = UIUtiliy.Make(PathDef.CommonGroup.DamageOverlay, uiRoot);
        mOverlayRoot.SetActive(false);
        depthInWorld = mOverlayRoot.Get<Panel>()!.Depth;
        if (mOverlayRoot.GetAllBelow<TweenAlpha>() is not [var once, _])
        {
            MyLog.LogWarning("全屏效果TweenAlpha个数不对，需要2个");
            return;
        }

        mTweenAlphaOnce = once;
        once.Finished.Add(OnPlayOnceDone);
        OnHealthUpdate();
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.PostMainPlayerSpawned)
        {
            mnRecentHP = Unknown;
            isPlaying = false;
        }
        if (msg.Code is UIMsg.MsgCode.PostMainPlayerSpawned or UIMsg.MsgCode.UpdatePlayerHp)
            OnHealthUpdate();
    }

    public void OnHealthUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent { CProperty: { CurHP: >= 0, Attr.MaxHP: >= 0 } player }
            || player.CurHP == mnRecentHP)
            return;

        var isCovered = Camera.Main is null || BackKeys.Current.IsScreenTaken;
        var reacts = isCovered || player.CurHP / (float)Math.Max((int)player.Attr.MaxHP, 1) <= LocalData.DamageOverlayLowHPRate;
        mOverlayRoot.Get<Panel>()!.Depth = isCovered ? OverPanels : depthInWorld;
        mOverlayRoot.Transform.LocalScale = isCovered ? new(Wide, Wide, 1) : System.Numerics.Vector3.One;
        if (reacts && player.CurHP < mnRecentHP)
            PlayOnce();
        else if (reacts)
            OnPlayOnceDone();
        mnRecentHP = player.CurHP;
    }

    public void PlayOnce()
    {
        mOverlayRoot.SetActive(true);
        if (mTweenAlphaOnce is not { } fade || (isPlaying && fade.Factor <= RestartPart))
            return;

        fade.ResetToBeginning();
        fade.PlayForward();
        isPlaying = true;
    }

    public void OnPlayOnceDone()
    {
        mOverlayRoot.SetActive(false);
        isPlaying = false;
    }
}
