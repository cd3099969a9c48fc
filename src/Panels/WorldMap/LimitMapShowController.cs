using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Presents the places that have just appeared, one after the other.</summary>
public sealed class LimitMapShowController
{
    readonly SceneObject _Go;
    readonly Label _Title;
    readonly Label _Description;
    readonly Sprite _Logo;
    int _MapId;

    public LimitMapShowController(SceneObject uiRoot, int mapId)
    {
        _Go = UIUtiliy.Make(PathDef.MainCity.LimitMapShow, uiRoot);
        _Title = _Go.Find<Label>("Title");
        _Description = _Go.Find<Label>("Descript");
        _Logo = _Go.Find<Sprite>("Logo");
        _Go.Find<Button>("Mask").Clicked = DestroyTips;
        _Go.Find<Button>("CloseBtn").Clicked = DestroyTips;
        _Go.Find<Button>("btnShow").Clicked = OnBtnShowClick;
        RefreshMapInfo(mapId);
    }

    public void RefreshMapInfo(int mapId)
    {
        _MapId = mapId;
        if (LocalData.Instance.MapConfig.TryGetValue(mapId, out var map))
        {
            _Title.Text = map.sMapName;
            _Description.Text = map.sDesc;
        }
        else
            MyLog.LogError($"限时关卡显示时出现不存在的地图id={mapId}");
        if (LocalData.Instance.MapLimit.TryGetValue(mapId, out var limit))
            _Logo.Image = limit.sMapIconPath;
        else
            MyLog.LogError($"限时关卡显示时出现不存在的限时关卡id={mapId}");
    }

    /// <summary>Goes on to the next place, or closes after the last.</summary>
    public void DestroyTips()
    {
        if (NetData.Instance.RandomMap?.GetRandomMapId() is > 0 and { } next)
            RefreshMapInfo(next);
        else
            _Go.Destroy();
    }

    void OnBtnShowClick()
    {
        if (MainMapSceneContainer.UnitOf(_MapId) is { } unit)
            MainMapPanelCtrl.GlideTo(unit);
        _Go.Destroy();
        if (LocalData.Instance.MapConfig.TryGetValue(_MapId, out var map))
            Post(UIMsg.MsgCode.SeekPlace, map);
    }
}
