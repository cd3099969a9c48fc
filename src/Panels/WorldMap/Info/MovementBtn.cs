using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The tab of one way to travel, with the wear or fuel of the vehicle that stands at home.</summary>
public sealed class MovementBtn
{
    const float Dim = 0.5f;

    readonly Sprite _NormalBg;
    readonly Sprite _SelectBg;
    readonly Sprite _Forbid;
    readonly Label _Label;

    public MovementBtn(Button tab, int condition, int kitId, string needText, Action click, params BaseMoveBtn[] buttons)
    {
        Condition = condition;
        KitId = kitId;
        NeedText = needText;
        Buttons = buttons;
        _NormalBg = tab.Object.Find<Sprite>("NormalBg");
        _SelectBg = tab.Object.Find<Sprite>("SelectBg");
        _Forbid = tab.Object.Find<Sprite>("forbid");
        _Label = tab.Object.Find<Label>("Label");
        tab.Clicked = click;
    }

    /// <summary>The number by which a map's open condition allows the vehicle.</summary>
    public int Condition { get; }

    /// <summary>The item from which the vehicle is built.</summary>
    public int KitId { get; }

    /// <summary>What a player is told who needs the vehicle and has none.</summary>
    public string NeedText { get; }

    public IReadOnlyList<BaseMoveBtn> Buttons { get; }

    /// <summary>The vehicle's usual pace.</summary>
    public int MoveType => Buttons[0].MoveType;

    /// <summary>The player has no such vehicle.</summary>
    public bool Lock { get; private set; } = true;

    public void InitData(int buildId, bool isHumen, bool isForbid)
    {
        var (left, most) = (buildId > 0 ? NetData.Instance.MyHomeData?.GetBuildMount(buildId) : null) switch
        {
            NetHomeBuildBike bike => (bike.Duriability, bike.MaxDuriability),
            NetHomeBuildCar car => (car.CurGasNumber, car.GasMax),
            _ when Buttons[0] is CarMoveBtn { Van: { } van } => (van.Tank, van.MostInTank),
            _ => (0, 0),
        };
        Lock = !isHumen && most == 0;
        if (isForbid)
            _Label.Text = "txt_movement_forbid";
        else if (isHumen)
            _Label.Text = "txt_mapInfo_walk";
        else
            _Label.Text = Lock ? "txt_mapInfo_none" : $"{left}/{most}";
        _Forbid.Alpha = isForbid ? 1 : 0;
    }

    public void SelectEffect(bool selected)
    {
        _NormalBg.Alpha = Lock ? Dim : selected ? 0 : 1;
        _SelectBg.Alpha = !Lock && selected ? 1 : 0;
        _Label.Color = TabInk.Of(!Lock && selected).WithAlpha(Lock ? Dim : 1);
    }
}
