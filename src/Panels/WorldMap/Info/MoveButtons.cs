using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Scene;
using static Zell.GameData.NetPlayerMapState;

namespace Zell.UI;

/// <summary>Walking costs nothing but time.</summary>
public sealed class WalkMoveBtn(SceneObject parent, string name) : BaseMoveBtn(parent, name, Mount_Walk)
{
    protected override void ShowCost(CSVMount mount, float distance)
    {
    }

    protected override bool BtnClick()
    {
        SetOut();
        return true;
    }
}

/// <summary>Running costs stamina.</summary>
public sealed class WalkSpeedMoveBtn(SceneObject parent, string name, SceneObject uiRoot) : BaseMoveBtn(parent, name, Mount_Run, "Stamina")
{
    int _NeedStamina;

    public override bool IsWorthIt => IsTrifle(_NeedStamina);

    protected override void ShowCost(CSVMount mount, float distance) => _NeedStamina = ShowPrice(mount.fMoveStaminaUnit * distance);

    protected override bool BtnClick()
    {
        SetOutFor(_NeedStamina, uiRoot);
        return true;
    }
}

/// <summary>Cycling wears the bicycle.</summary>
public class BikeMoveBtn(SceneObject parent, string name, int moveType = Mount_Bike_Walk, string? paidWith = null)
    : BaseMoveBtn(parent, name, moveType, paidWith)
{
    int _NeedConsume;

    public override bool IsThereAndBack => (Vehicle as NetHomeBuildBike)?.Duriability >= BothWays * _NeedConsume;

    public override bool IsShort => (Vehicle as NetHomeBuildBike)?.Duriability < _NeedConsume;

    protected override void ShowCost(CSVMount mount, float distance) => _NeedConsume = ShowWear(mount.fBicycleConsume * distance);

    protected override bool BtnClick() => Ride("txt_NoDuriable_BikeMove", Cycle);

    protected virtual void Cycle() => SetOut();
}

/// <summary>Cycling fast wears the bicycle and the rider.</summary>
public sealed class BikeRunBtn(SceneObject parent, string name, SceneObject uiRoot) : BikeMoveBtn(parent, name, Mount_Bike_Run, "Stamina")
{
    int _NeedStamina;

    public override bool IsWorthIt => IsTrifle(_NeedStamina);

    protected override void ShowCost(CSVMount mount, float distance)
    {
        base.ShowCost(mount, distance);
        _NeedStamina = ShowPrice(mount.fMoveStaminaUnit * distance);
    }

    protected override void Cycle() => SetOutFor(_NeedStamina, uiRoot);
}

/// <summary>Driving and flying cost petrol.</summary>
/// <param name="parent">What holds the buttons.</param>
/// <param name="name">The button.</param>
/// <param name="moveType">Its row of the mounts.</param>
/// <param name="first">Beside this one it offers the car in the yard; null for a button that stands alone.</param>
public sealed class CarMoveBtn(SceneObject parent, string name, int moveType, CarMoveBtn? first = null) : BaseMoveBtn(parent, name, moveType, "Gas")
{
    /// <summary>How far a button stands from the middle that has another beside it.</summary>
    const float Aside = 180;

    int _NeedGas;

    /// <summary>The vehicle of the garage, if that is what one would drive; null for the one in the yard.</summary>
    public ChariotProperty? Van { get; private set; }

    public override bool IsThereAndBack => LastsFor(BothWays);

    public override bool IsShort => !LastsFor(1);

    public override bool IsWorthIt => first is null;

    protected override bool NeedsCansToReturn => Tank < BothWays * _NeedGas;

    protected override int? Room => Van is { } van ? van.Cells - NetGarageData.Own?.GetCurChariotBag()?.GetUsedCount() : base.Room;

    protected override bool IsElsewhere => Van is null && base.IsElsewhere;

    /// <summary>At home one chooses between the van and the car.</summary>
    bool IsOneOfTwo => Van is not null && YardCar is not null && SetsOutFromHome;

    static NetHomeBuildCar? YardCar =>
        NetData.Instance.MyHomeData?.GetBuildMount(LocalData.Instance.Mounts[Mount_Car].iBuildID) as NetHomeBuildCar;

    int Tank => Van?.Tank ?? (Vehicle as NetHomeBuildCar)?.CurGasNumber ?? int.MaxValue;

    public override void InitData(int mapId, int mapType, float distance, RandomMapProperty? limitMap)
    {
        if (first is null && MoveType == Mount_Car && NetData.Instance.MainPlayerData is { MyCar: { } van } player)
            ChooseVan(van, WhyItStays(van, player, mapType, distance));

        base.InitData(mapId, mapType, distance, limitMap);
    }

    public override void Display(bool isShown) => base.Display(isShown && (first is null || first.IsOneOfTwo));

    protected override void ShowCost(CSVMount mount, float distance) => _NeedGas = ShowPrice(mount.fGasCounsume * distance);

    protected override bool BtnClick()
    {
        if (Van is null || IsShort)
            return Ride("txt_NoGasToMove", Drive);

        Drive();
        return true;
    }

    /// <summary>
    /// The van is driven as long as it has enough petrol for both ways, or more than the car, unless only the car gets there, with the cans at
    /// hand. Nobody leaves the car behind that he has come in.
    /// </summary>
    static string? WhyItStays(ChariotProperty van, MainPlayerInfo player, int mapType, float distance)
    {
        if (mapType is < MapTypes.HomeMap or > MapTypes.NpcHomeMap)
            return "txt_map_van_too_wide";
        if (!player.CurMapState.HasVan || (!player.IsHome && player.MyMountId != 0))
            return "txt_map_van_elsewhere";
        if (van.IsWrecked)
            return "txt_map_van_wrecked";
        if (!VehicleRules.HasWheels(van.Parts))
            return "txt_map_van_no_wheels";

        var petrol = (int)(LocalData.Instance.Mounts[Mount_Van].fGasCounsume * distance);
        var car = YardCar;
        var isFuller = van.Tank >= Math.Max(1, BothWays * petrol) || van.Tank > (car?.CurGasNumber ?? 0);
        return isFuller && (van.Tank >= petrol || car is null || !car.LastsFor(petrol, 1)) ? null : "txt_map_van_dry";
    }

    void ChooseVan(ChariotProperty van, string? hindrance)
    {
        if (hindrance is not null)
        {
            _BtnGo.Find<Label>("Van").Text = LocalData.Instance.Format(hindrance, van.Name);
            return;
        }

        Van = van;
        MoveType = Mount_Van;
        _BtnGo.Find<Label>("MoveLabel").Text = van.Name;
        if (IsOneOfTwo)
            _BtnGo.Transform.LocalPosition -= Vector3.UnitX * Aside;
    }

    /// <summary>The cans that he has with him are poured in when he sets out, here as there. The van takes none.</summary>
    bool LastsFor(int ways) => Tank >= ways * _NeedGas || (Van is null && (Vehicle as NetHomeBuildCar)?.LastsFor(_NeedGas, ways) == true);

    void Drive()
    {
        if (Tank < _NeedGas)
            ShowTip("txt_gas_from_cans");
        if (IsOneWay)
            ShowTip("txt_gas_one_way");
        SetOut();
        StartWait();
    }
}
