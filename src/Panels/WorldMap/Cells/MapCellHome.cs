using System.Numerics;
using CSV;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The sign of the player's home, which tells whether it is protected or has visitors.</summary>
public sealed class MapCellHome(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    const string ProtectedIcon = "UI/Texture/MapIcon/ditu_fangzi_fanghu";
    const string WaveIcon = "UI/Texture/MapIcon/ditu_jiangshijia";

    Label mProtectTime = null!;
    int mUIProtectingTime;
    string mCurIconPath = "";

    public override void ShowMapIcon()
    {
        base.ShowMapIcon();
        mProtectTime = SelfTran.Find<Label>("MapIcon/homeProtectTime");
        mProtectTime.Transform.LocalPosition += Vector3.UnitY * _MapIcon.Height;
        ShowState();
    }

    public override void OnUpdateContent(MainMapUnit unit)
    {
        // Half a name at the edge of the screen is no way home.
        var isHidden = !unit.UIVisible || unit.MarkerScreenPos.X < 0 || unit.MarkerScreenPos.X > Screen.Current.Width;
        PointAt(unit, PathDef.MainCity.HomePosMarker, isHidden);
        if (isHidden)
        {
            SelfTran.SetActive(false);
            return;
        }

        base.OnUpdateContent(unit);
        ShowState();
    }

    void ShowState()
    {
        var left = State.MyHomeData?.LeftRobProtetctingTime ?? 0;
        mProtectTime.Object.SetActive(left > 0);
        if (left > 0 && left != mUIProtectingTime)
        {
            mUIProtectingTime = left;
            mProtectTime.Text = Tools.FormatTime_CN_hm(left);
        }

        var icon = left > 0
            ? ProtectedIcon
            : State.ZWaveState is { IsInHome: true, NeedSimulateEnd: false } ? WaveIcon : mData.sMapIconPath;
        if (icon != mCurIconPath)
        {
            mCurIconPath = icon;
            ShowIcon(icon);
        }
    }
}
