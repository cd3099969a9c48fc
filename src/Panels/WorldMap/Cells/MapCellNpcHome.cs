using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The sign of a home that may be raided: its flag, or how long it is protected or open to revenge. One that never may belongs to friends.
/// </summary>
public sealed class MapCellNpcHome(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    const float FlagGap = 10, RingScale = 0.7f;

    static readonly Vector2 flagSize = new(24, 18);

    bool mbRobbed;

    /// <summary>Friends are found by a signal mast. No level is named, since the village lends one to whoever isn't alone.</summary>
    protected override string? OpenedBy =>
        !BaseMapInfoCtrl.IsClosed(mData) ? base.OpenedBy
        : State.MyHomeData is { SignalTowerOpened: true } ? null
        : "txt_map_with_mast";

    public override void ShowMapIcon()
    {
        if (BaseMapInfoCtrl.IsClosed(mData))
        {
            base.ShowMapIcon();
            _MapIcon.Image = "UI/Texture/MapIcon/neighbours";
            return;
        }

        var home = Target;
        mbRobbed = home?.HasRobbed ?? false;
        _MapIcon.Object.SetActive(home is { HasRobbed: false, IsRevengeMap: false });
        if (home is null || !_MapIcon.Object.ActiveSelf)
            return;

        var nation = LocalData.Instance.GlobalMap.GetValueOrDefault(home.Country);
        _MapIcon.Image = home.Country == FriendProperty.NoCountry ? PathDef.UnitedNationFlag : nation?.sNationFlag ?? _MapIcon.Image;
        _MapIcon.Size = flagSize;
        _MapIcon.Object.Find("Badge")?.SetActive(false);
        _NameLabel.Object.SetActive(true);
        _NameLabel.Text = "txt_robbed_name";
        _MapIcon.Transform.LocalScale = Vector3.One;
        _MapIcon.Transform.LocalPosition = new Vector3(-(_NameLabel.PrintedSize.X + flagSize.X + FlagGap) / 2, 0, 0);
        var ring = SelfTran.Find("DiarySign")!.Transform;
        ring.LocalPosition = _MapIcon.Transform.LocalPosition;
        ring.LocalScale = new Vector3(RingScale);
    }

    public override void OnUpdateContent(MainMapUnit unit)
    {
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    public void UpdateLimitTime()
    {
        if (Target is not { } home)
            return;

        if (home.HasRobbed != mbRobbed)
            ShowMapIcon();
        CountDown(
            home.HasRobbed == home.IsRevengeMap ? 0 : int.CreateSaturating(MathF.Ceiling(home.TimeLeft)),
            home.HasRobbed ? "txt_map_returns" : "txt_map_stays");
    }
}
