using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The badge of a nation's battle. It glows in the colour of its danger while it is open.</summary>
public sealed class NationBattleStateCtrl
{
    public static readonly Color NormalColor = new(0.51f, 1, 0);
    public static readonly Color HardColor = new(1, 0.58f, 0);
    public static readonly Color HeroColor = new(1, 0.33f, 0.33f);

    readonly SceneObject _SelfTran;
    readonly SyncMapInfo? mSyncMapInfo;
    readonly int _MapId;
    readonly int _Difficult;
    SceneObject? _BattleOpenEffect;

    public NationBattleStateCtrl(SceneObject root, int nationId, CSVMapConfig map)
    {
        _SelfTran = root;
        _NationId = nationId;
        _MapId = map.iMapID;
        _Difficult = map.iDiffculty;
        root.Find<Label>("BattleName").Text = map.sMapName;
        root.Find<Button>("BattleIcon").Clicked = OnBattleClick;
        root.Find("NormalIcon")!.SetActive(_Difficult == 1);
        root.Find("HardIcon")!.SetActive(_Difficult == 2);
        root.Find("HeroIcon")!.SetActive(_Difficult == 3);
        if (LocalData.Instance.SyncMapInfo.TryGetValue(map.iMapID, out mSyncMapInfo))
        {
            var icon = root.Find<Sprite>("BattleIcon");
            icon.Image = mSyncMapInfo.Raw.sGlobalMapIconPath;
            icon.UseNaturalSize();
        }
        else
        {
            MyLog.LogWarning($"NationBattleStateCtrl的SyncMapInfo中有不存在的mapID={map.iMapID}");
        }

        DoUpdate();
    }

    public int _NationId { get; }

    public void DoUpdate() => BattleOpenEffect(mSyncMapInfo?.IsOpen() ?? false);

    public void BattleOpenEffect(bool isOpen)
    {
        if (!isOpen)
        {
            _BattleOpenEffect?.Destroy();
            _BattleOpenEffect = null;
        }
        else if (_BattleOpenEffect is null)
        {
            _BattleOpenEffect = UIUtiliy.Make(PathDef.GlobalMap.BattleOpenEffect, _SelfTran);
            var ring = _BattleOpenEffect.Find<ParticleEffect>("tx/quan");
            ring.Color = _Difficult switch { 1 => NormalColor, 2 => HardColor, 3 => HeroColor, _ => ring.Color };
        }
    }

    void OnBattleClick() => Post(UIMsg.MsgCode.PromtSyncMapOpen, _MapId);
}
