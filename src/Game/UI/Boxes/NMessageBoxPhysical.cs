/*
 * Gives the message box three answers: buy, watch a film, or no, which a click on the mask also
 * means. The constructor writes the captions, the price and the films left; Show stores the
 * callbacks before it opens the box. Each click passes its callback to Answer, which forgets all
 * three, starts the fade and then runs the chosen one.
 */
using System.Globalization;
using Engine;
using SDK;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Offers new stamina, for gold or for a film.</summary>
public sealed class NMessageBoxPhysical : MessageBox
{
    OnClicked? mcbYes;
    OnClicked? mcbLook;
    OnClicked? mcbNo;

    public NMessageBoxPhysical(SceneObject root, int goldNumber, string? noContent = null, string? yesContent = null)
        : base(root, NetGuideConst.MsgBoxPhysical)
    {
        BindMask(OnNoClicked);
        Bind("btn_no", NoKey, noContent, OnNoClicked);
        var buy = Bind("btn_buy", YesKey, yesContent, OnYesClicked).Object;
        buy.Find<Label>("goldLabel").Text = goldNumber.ToString(CultureInfo.InvariantCulture);
        var film = Bind("btn_Ads", "txt_ads_yes", null, OnAdsClicked).Object;
        var left = ToBidSdkMgr.Instance.GetRewardVideoAdCount((int)ERewardVideoAdType.RecoverStamina);
        film.Find<Label>("Num").Text = TextFormat.Fill(LocalData.Instance.GetString("txt_ads_Physical_times"), left);
        // With none left the button stays visible but turns grey.
        film.Get<Sprite>()?.SetGrey(left == 0);
        // The film is offered only if the SDK is enabled when the box is made.
        film.SetActive(ToBidSdkMgr.Instance.IsEnableSDK());
    }

    public delegate void OnClicked();

    public void Show(string? sContent, OnClicked? cbYes, OnClicked? cbLook, OnClicked? cbNo)
    {
        mcbYes = cbYes;
        mcbLook = cbLook;
        mcbNo = cbNo;
        Open(sContent);
    }

    /// <summary>
    /// Invoke is bound to the present delegate before Answer clears the field, so the callback
    /// still runs. A null callback just closes the box.
    /// </summary>
    public void OnYesClicked() => Answer(mcbYes is null ? null : mcbYes.Invoke);

    public void OnAdsClicked() => Answer(mcbLook is null ? null : mcbLook.Invoke);

    public void OnNoClicked() => Answer(mcbNo is null ? null : mcbNo.Invoke);

    private protected override void ForgetCallbacks()
    {
        // A further click during the fade finds null here and so can't run a callback twice.
        mcbYes = null;
        mcbLook = null;
        mcbNo = null;
    }
}
