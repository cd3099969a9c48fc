using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class MainMenuPanelCtrl
{
    static readonly Color fullBag = new(0.99609375f, 0.796875f, 0.4453125f);

    readonly PlayerBlock player;
    readonly NearDeathBar nearDeath;
    readonly Sprite bagFill;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void RefreshPlayerInfo()
    {
        RefreshBagFill();
        if (Player is not { } info)
            return;

        player.Refresh(info);
        SetStanding(_IsStand);
        if (info.IsSyncMap)
        {
            _CrouchBtn.SetActive(false);
            _SelfTran.Find("RightBottom/FakeDeathBtn")?.SetActive(false);
            _AutoBtn.SetActive(false);
        }

        ShowPlace(info);
    }

    /// <summary>One builds at home, and elsewhere the air can be bad.</summary>
    void ShowPlace(MainPlayerInfo info)
    {
        if (!LocalData.Instance.MapConfig.TryGetValue(info.CurMapId, out var map))
        {
            MyLog.LogError($"主界面玩家当前所在的地图id不存在{info.CurMapId}");
            return;
        }

        var isHomeMap = map.iMapType == MapTypes.HomeMap;
        _HomeBuildBtn.SetActive(isHomeMap && NetData.Instance.HomeData is { IsMyHome: true });
        player.ShowPollution(!isHomeMap && map.iPollution == 1);
        ArrangeTools();
    }

    void RefreshBagFill()
    {
        var usage = Player?.GetBagGridUsageRate() ?? 0;
        bagFill.Fill = usage;
        bagFill.Color = usage >= 1 ? fullBag : Color.White;
    }
}
