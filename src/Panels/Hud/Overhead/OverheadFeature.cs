using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Adds to the field's interface what floats over units and what points at them.</summary>
public sealed class OverheadFeature : IPanelFeature
{
    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>What lies on the ground can be another player's.</summary>
    static bool SharesThings => Player is { IsSyncMap: true } or { IsHome: true } or { IsFriendHome: true };

    public void Announce(PanelRegistry panels)
    {
        var field = OrderedParts<FieldUIController>.Current;
        field.Add(FieldPlace.FloatingNumbers, _ => new NUIFloatTextMgr());
        field.Add(FieldPlace.DamageOverlay, root => new NUIDamageOverlay(root.UITransform));
        field.Add(FieldPlace.NamePlates, root => new NUIPlayerTilteMgr(root.UITransform, root.mUICam));
        field.Add(FieldPlace.ItemPlates, root => SharesThings ? new NUIItemTilteMgr(root.UITransform) : null);
        field.Add(FieldPlace.WorkDial, root => new WorkDial(root.UITransform, root.mUICam));
        field.Add(FieldPlace.FriendTalk, root => new NUIFriendNpcEvtTalk(root.UITransform, root.mUICam));
        field.Add(
            FieldPlace.MerchantTalk, root => Player is { IsHome: true } ? new NMerchantEvtTalkMgr(root.UITransform, root.mUICam) : null);
        field.Add(FieldPlace.HeroTalk, root => new HeroEvtTalkMgr(root.UITransform, root.mUICam));
        field.Add(FieldPlace.NpcTalk, root => new NpcActEvtTalkMgr(root.UITransform, root.mUICam));
        field.Add(FieldPlace.FallenPlace, root => Player is { IsSyncMap: true } player ? PointToLosses(root, player) : null);
        field.Add(FieldPlace.Hunters, _ => new HunterSigns());
        field.Add(FieldPlace.Looks, root => new LookSigns(root.UITransform, root.mUICam));
        field.Add(FieldPlace.Callers, root => new CallForHelp(root.UITransform, root.mUICam));
        field.Add(FieldPlace.Company, _ => new Company());
        field.Add(FieldPlace.Start, root => new StartSign(root.UITransform, root.mUICam));
        field.Add(FieldPlace.Lantern, root => Player is { IsHome: true } ? new LateLantern(root.UITransform, root.mUICam) : null);
        field.Add(FieldPlace.Beaten, root => Player is { IsHome: true } ? new BeatenSigns(root.UITransform, root.mUICam) : null);
        field.Add(FieldPlace.Gaps, root => Player is { IsHome: true } ? new GapSigns(root.UITransform, root.mUICam) : null);
        panels.On<FieldUIController>(UIMsg.MsgCode.ShowMonsterMarkers, (root, _) => MonsterMarkerContainer.AddTo(root));

        OrderedParts<MainMenuPanelCtrl>.Current.Add(
            MainMenuPlace.Device, menu => new MobileState(menu.GetMainCityObj().Find("RightTop/Func/MobileState")!));
    }

    static FallenPlaceMarker PointToLosses(FieldUIController root, MainPlayerInfo player)
    {
        NetData.Instance.FallenAt ??= FallenPlace.Recall(player.PlayerId);
        return new(root.UITransform, root.mUICam);
    }
}
