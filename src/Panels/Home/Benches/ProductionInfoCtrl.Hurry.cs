using System.Globalization;
using Engine;
using Rules;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

partial class ProductionInfoCtrl
{
    const int AdvertKind = (int)ERewardVideoAdType.MakeAcceleration;
    const float SecondsPerHour = 3600;
    const float SecondsPerMinute = 60;

    readonly Label _ProductTips;
    readonly SceneObject _GoldMakeBtn;
    readonly Label _GoldMakeCost;
    readonly SceneObject _AdsMakeBtn;
    int _GoldPrice;

    /// <summary>Seconds until all is made for which there is fuel.</summary>
    int timeLeft;

    /// <summary>Seconds until all is made for which materials lie there.</summary>
    int WorkLeft => _CurProductTime + BenchRules.TimeFor(_MakeNumber, _MaxProductTime, Ability);

    /// <summary>The fire goes out before that.</summary>
    bool RunsOut => NeedsFuel && _BuildProduct.FireLeft < WorkLeft;

    /// <summary>Tells how many pieces will be made and by when, and what it costs to have them now.</summary>
    void CheckGoldMakeCost()
    {
        var bench = _BuildProduct;
        if (!bench.Producting || !IsMyHome)
        {
            _ProductTips.Text = "";
            OfferHurry(false);
            return;
        }

        var fire = bench.FireLeft;
        var further = RunsOut ? Math.Max(0, fire - _CurProductTime) / _MaxProductTime : _MakeNumber;
        timeLeft = _CurProductTime + BenchRules.TimeFor(further, _MaxProductTime, Ability);
        var pieces = (further + 1) * Math.Max(1, bench.CurRecipe?.MakingItemList.Sum(made => made.Count) ?? 1);
        _ProductTips.Text = bench.IsShortOfFuel
            ? LocalData.Instance.Format("txt_bench_fire_left", Tools.FormatTime_CN(fire))
            : LocalData.Instance.Format("txt_build_make_product", pieces, Tools.FormatTime_CN(timeLeft));
        _GoldPrice = BenchRules.PriceOf(RunsOut ? fire : WorkLeft, LocalData.Instance.Globals.GoldReduceProductTime);
        _GoldMakeCost.Text = _GoldPrice.ToString(CultureInfo.InvariantCulture);
        OfferHurry(bench.CurRecipe?.Raw.iSpeedUP == 0 && !bench.IsShortOfFuel);
        ShowAdverts();
    }

    void OfferHurry(bool isOffered)
    {
        _GoldMakeBtn.SetActive(isOffered);
        _AdsMakeBtn.SetActive(isOffered && ToBidSdkMgr.Instance.IsEnableSDK());
    }

    void ShowAdverts()
    {
        var adverts = ToBidSdkMgr.Instance;
        var texts = LocalData.Instance;
        if (float.TryParse(adverts.GetCSVRewardVideoAd(AdvertKind)?.sValue, CultureInfo.InvariantCulture, out var seconds))
        {
            var hours = (seconds / SecondsPerHour).ToString("0.0", CultureInfo.InvariantCulture);
            var minutes = (seconds / SecondsPerMinute).ToString("0", CultureInfo.InvariantCulture);
            _AdsMakeBtn.Find<Label>("Label").Text =
                seconds < timeLeft ? texts.Format("txt_ads_build", hours, minutes) : texts.GetString("txt_ads_build_all");
        }

        var left = adverts.GetRewardVideoAdCount(AdvertKind);
        _AdsMakeBtn.Find<Label>("num").Text = texts.Format("txt_ads_work_times", left);
        _AdsMakeBtn.Get<Sprite>()?.SetGrey(left == 0);
    }

    void OnClickGoldMakeBtn()
    {
        if (_GoldPrice < 1 || !(NetData.Instance.MainPlayerData?.GGold >= _GoldPrice))
        {
            Post(UIMsg.MsgCode.BuyGoldPrompt);
            return;
        }

        NetworkManager.Instance.MapProxy?.ProtoHomeBuidingProduceFastFinishRequest(new() { buildSrl = _BuildProduct.BuildSrl });
        StartWait();
    }

    void OnClickAdsMakeBtn() => ToBidSdkMgr.Instance.LoadManufacturingAcceleration(_BuildProduct.BuildSrl);
}
