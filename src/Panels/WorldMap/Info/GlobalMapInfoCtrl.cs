using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about a map that players share: when it is open, what it is like, and the stamina for which one gets in.</summary>
public sealed class GlobalMapInfoCtrl : IApplicationQuitPanel
{
    const int AgainstPlayers = 1;
    const int AgainstMonsters = 2;

    /// <summary>A single line of opening hours stands in the middle of the room for two.</summary>
    static readonly Vector3 singleLine = new(0, -12, 0);

    readonly SceneObject _UIRoot;
    readonly SceneObject _Go;
    readonly SceneObject info;
    SyncMapInfo? shared;

    public GlobalMapInfoCtrl(SceneObject uiroot)
    {
        _UIRoot = uiroot;
        _Go = UIUtiliy.Make(PathDef.GlobalMap.GlobalMapInfo, uiroot);
        info = _Go.Find("Right")!;
        _Go.Find<Button>("Mask").Clicked = CloseSelf;
        info.Find<Button>("CloseBtn").Clicked = CloseSelf;
        info.Find<Button>("MoveBtn").Clicked = OnMoveBtnClick;
        _Go.SetActive(false);
    }

    /// <summary>The nation whose battle the map is; 0 for none.</summary>
    public int _nationId { get; private set; }

    static bool LacksRadio => NetData.Instance.MyHomeData is { EnterGlobalMap: false };

    /// <summary>A player whose link was lost there has paid already.</summary>
    int Price => shared is null || shared.Raw.iMapID == NetData.Instance.MainPlayerData?.CurMapState.LostMapId ? 0 : shared.Raw.iStamina;

    /// <summary>Answers whether there is such a map. Without one the pop-up is gone.</summary>
    public bool OpenGlobalMapInfo(int mapId)
    {
        var tables = LocalData.Instance;
        if (!tables.MapConfig.TryGetValue(mapId, out var map) || !tables.SyncMapInfo.TryGetValue(mapId, out shared))
        {
            MyLog.LogError($"OpenGlobalMapInfo时地图或同步地图不存在={mapId}");
            _Go.Destroy();
            return false;
        }

        _Go.SetActive(true);
        _nationId = tables.GlobalMap.Values.FirstOrDefault(nation => nation.iListBattle.Contains(mapId))?.iNationID ?? 0;
        info.Find<Sprite>("MapLogo").Image = map.sMapPicturePath;
        info.Find<Label>("MapName").Text = map.sMapName;
        info.Find<Label>("MoveBtn/StaminaLabel").Text = $"{Price}";
        if (shared.Raw.iMapType is AgainstPlayers or AgainstMonsters)
            info.Find<Label>("MapType/MapTypeValue").Text = shared.Raw.iMapType == AgainstPlayers ? "txt_syncmap_pvp" : "txt_syncmap_pve";
        var lack = LacksRadio ? tables.ItemName(tables.Globals.RadioItemId)
            : BaseMapInfoCtrl.OpensLater(map) ? tables.Format("txt_map_at_level", map.iOpenLv)
            : null;
        if (lack is not null)
        {
            info.Find<Label>("Condition").Text = tables.Format("txt_syncmap_needs", lack);
            info.Find<Widget>("MoveBtn").SetGrey(true);
        }
        ShowHours(shared.GetOpenTime());
        MapDanger.Show(info, map, mark => $"Diffculty{mark + 1}");
        return true;
    }

    public void AppQuit() => CloseSelf();

    public void CloseSelf()
    {
        _Go.Destroy();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    void ShowHours(List<ActivityPeriod> today)
    {
        var box = info.Find("OpenTime")!;
        box.Find<Label>("OpenTime1").Text = today switch
        {
            [] => "txt_syncmap_not_open",
            [_] when shared?.GetCurActivityPeriod() is { IsAllDay: true } => "txt_syncmap_all_day",
            _ => today[0].StrTimePeriod,
        };
        box.Find<Label>("OpenTime2").Text = today.Count > 1 ? today[1].StrTimePeriod : "";
        box.Transform.LocalPosition = today.Count > 1 ? Vector3.Zero : singleLine;
    }

    void OnMoveBtnClick()
    {
        if (shared is null || NetData.Instance.MainPlayerData is not { IsNearDeathState: false } player)
            return;

        if (!shared.IsOpen())
        {
            shared.TellClosed();
        }
        else if (LacksRadio)
        {
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.RadioItemId);
        }
        else if (player.CurStamina < Price)
        {
            StaminaOffer.Show(_UIRoot);
        }
        else
        {
            StartWait();
            NetworkManager.Instance.LoginProxy?.C2SApplyEnterMap(shared.Raw.iMapID);
        }
    }
}
