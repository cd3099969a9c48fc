/*
 * Fills the bars for hit points, petrol, wear and rounds from the player's current vehicle.
 * DriveGauges works on a scene object that has the expected children, so the luggage panel uses it
 * too, while DriveInfoView wraps it for the driving display and refreshes it on
 * OnRefreshDriveInfo. Nothing is polled: the bars change only when Refresh is called.
 */
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The gauges of the driving display.</summary>
public sealed class DriveInfoView : UIComponent
{
    DriveGauges gauges = null!;

    public void Refresh() => gauges.Refresh();

    protected override void OnInit() => gauges = new DriveGauges(UIObj!);

    protected override void OnInitListener()
    {
        base.OnInitListener();
        msgDic[(int)UIMsg.MsgCode.OnRefreshDriveInfo] = (Action)Refresh;
    }
}

/// <summary>Shows the hit points, the petrol, the wear and the rounds of the vehicle in use.</summary>
sealed class DriveGauges(SceneObject root)
{
    readonly Sprite mHpBar = root.Find<Sprite>("HpBar/HpForce");
    readonly Label mHpValue = root.Find<Label>("HpBar/HpValue");
    readonly Sprite mFuelBar = root.Find<Sprite>("fuel/bar");
    readonly Sprite mDurableBar = root.Find<Sprite>("durable/bar");
    readonly Sprite mAmmoBar = root.Find<Sprite>("ammo/bar");

    public void Refresh()
    {
        // Without a vehicle or its record the gauges keep what they last showed.
        if (NetData.Instance.MainPlayerData?.MyCar is not { ProtoData: { } record, Data: var kind } car)
            return;

        mHpValue.Text = $"{car.CurHP}/{(int)car.Attr.MaxHP}";
        mHpBar.Fill = Share(car.CurHP, car.Attr.MaxHP);
        mHpBar.Color = mHpBar.Fill <= LocalData.DamageOverlayLowHPRate ? PlayerHpShadowCtrl.Low : Color.White;
        SetLabelValue(mFuelBar, Share(record.oil, VehicleRules.OfLevel(kind.iListOilMax, car.Level)));
        SetLabelValue(mDurableBar, Share(record.durability, kind.iDurability));
        // The bar's parent is switched, so the whole gauge goes when no gun is fitted.
        mAmmoBar.Object.Parent?.SetActive(VehicleRules.HasGun(car.Parts));
        SetLabelValue(mAmmoBar, Share(record.ammo, VehicleRules.OfLevel(kind.fListAmmoMax, car.Level)));
    }

    /// <summary>
    /// 150 of 200 gives 0.75, 250 of 200 is held at 1, and a maximum of 0 gives 0 instead of a
    /// division.
    /// </summary>
    static float Share(float value, float most) => most > 0 ? Math.Clamp(value / most, 0, 1) : 0;

    static void SetLabelValue(Sprite bar, float share)
    {
        bar.Color = UIColor.Of(share);
        bar.Fill = share;
    }
}
