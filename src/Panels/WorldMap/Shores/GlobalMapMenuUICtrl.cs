using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The display over the global map: a badge for each nation, and the battles of those that the player has opened.</summary>
public sealed class GlobalMapMenuUICtrl : NUISubController
{
    const int BorderDepth = 20;

    readonly Dictionary<int, Land> _NationLands = [];
    readonly List<NationBattleStateCtrl> _BattleStates = [];

    public GlobalMapMenuUICtrl(SceneObject uiroot, SceneObject continent)
    {
        _UIRoot = uiroot;
        _SelfTran = UIUtiliy.Make(PathDef.GlobalMap.GlobalMapPanel, uiroot);
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = OnCloseBtnClick;
        foreach (var part in OrderedParts<GlobalMapMenuUICtrl>.Current.Make(this))
            AddCtrl(part);
        AddCtrl(new StaminaController(_SelfTran.Find("LeftTop")!, uiroot));
        AddCtrl(new NationInfoCtrl(_SelfTran.Find("Bottom/NationInfo")!));
        InitContinent(continent);
        NetworkManager.Instance.MapProxy?.ProtoWorldNationRequest(new());
    }

    /// <summary>The scene's interface root, under which windows open.</summary>
    public SceneObject _UIRoot { get; }

    public SceneObject _SelfTran { get; }

    /// <summary>Opens a nation: its cover goes, and its battles appear.</summary>
    public void UpdateContinent(int nationId, bool hasFlames)
    {
        if (!_NationLands.TryGetValue(nationId, out var land) || !LocalData.Instance.GlobalMap.TryGetValue(nationId, out var nation))
        {
            MyLog.LogError($"三级地图中更新大陆开启关卡信息时有不存在的大陆={nationId}");
            return;
        }

        land.Cover.SetActive(false);
        land.Stars.SetActive(true);
        land.Flames.SetActive(hasFlames);
        if (land.State.IsUnlock)
            return;

        land.State.Hide();
        foreach (var mapId in nation.iListBattle)
            AddBattle(land, nationId, mapId);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.NationUnlock)
            UpdateContinent((int)msg.Data!, true);
        else if (msg.Code == UIMsg.MsgCode.DisplayNationInfo)
            Select((int)msg.Data!);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        foreach (var battle in _BattleStates)
            battle.DoUpdate();
        foreach (var land in _NationLands.Values)
            land.State.DoUpdate();
    }

    static void OnCloseBtnClick() => LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);

    void InitContinent(SceneObject continent)
    {
        foreach (var (id, nation) in LocalData.Instance.GlobalMap)
        {
            var ground = continent.Find<Button>($"continent{id}");
            var root = ground.Object;
            var state = new NationStateCtrl(UIUtiliy.Make(PathDef.GlobalMap.NationState, root), id, nation.sNationName,
                nation.iUnlockLevel);
            var land = _NationLands[id] = new Land(
                root, root.Find<Sprite>("select"), root.Find("black")!, root.Find($"E_UI_shijieditu_{id}")!,
                root.Find($"E_UI_shijieditu_{id}_01")!, state);
            land.Border.Object.SetActive(false);
            land.Stars.SetActive(false);
            land.Flames.SetActive(false);
            if (state.IsInReach)
                state.NationUnlock();
            else
                state.NationLock();
            ground.Clicked = state.NationClick;
        }
    }

    void AddBattle(Land land, int nationId, int mapId)
    {
        if (!LocalData.Instance.MapConfig.TryGetValue(mapId, out var map))
        {
            MyLog.LogError($"三级地图中GlobalMap中有不存在的地图关卡={mapId}");
            return;
        }

        var badge = UIUtiliy.Make(PathDef.GlobalMap.NationBattleState, land.Root);
        var place = MainMapSceneContainer.PlaceOf(map);
        badge.Transform.LocalPosition = new Vector3(place.X, place.Z, 0);
        _BattleStates.Add(new NationBattleStateCtrl(badge, nationId, map));
    }

    void Select(int nationId)
    {
        foreach (var (id, land) in _NationLands)
            land.Border.Object.SetActive(id == nationId);
        _NationLands.GetValueOrDefault(nationId)?.Border.Depth = BorderDepth;
    }

    sealed record Land(SceneObject Root, Sprite Border, SceneObject Cover, SceneObject Stars, SceneObject Flames, NationStateCtrl State);
}
