using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Shows for a while what the player has found that is better than what he holds or wears. A click puts it on.</summary>
public sealed class BetterGearSign : INUICtrlMsg
{
    /// <summary>Seconds for which it is shown.</summary>
    const float Stay = 25;

    readonly SceneObject self;
    readonly Sprite icon;
    readonly Label why, what, deed;
    NetItem? offered;
    float shownFor;

    /// <summary>Something may have changed since the last look into the bags.</summary>
    bool isStale = true;

    /// <param name="corner">The lower right one of the display.</param>
    public BetterGearSign(SceneObject corner)
    {
        self = UIUtiliy.Make(PathDef.CharacterBag.BetterGear, corner);
        icon = self.Find<Sprite>("Icon");
        why = self.Find<Label>("Why");
        what = self.Find<Label>("What");
        deed = self.Find<Label>("Deed");
        self.Get<Button>()!.Clicked = Take;
        self.SetActive(false);
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>In a fight nobody compares, unless his weapon is about to leave him there.</summary>
    static bool HasTime => !Danger.Current.IsNear
        || Player?.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem is null or NetWeaponItem { IsNearlyWornOut: true };

    static HashSet<long> Shown => NetData.Instance.ShownGear ??= FindKnown();

    public void ProcessMsg(UIMsg msg) => isStale |= msg.Code is Code.RefreshPocket or Code.RefreshExtraBag or Code.OnWearEquip or Code.OnUnWearEquip
        or Code.OnReplaceEquip or Code.ShowMainMenuPanel or Code.UpdatePlayerLevel;

    public void OnUpdate()
    {
        if (offered is not null)
            CountTime(offered);
        if (isStale)
            Look();
        if (offered is not null)
            self.SetActive(HasTime);
    }

    /// <summary>What the player has carried since his last visit, beside the weapon of his choice, is no news.</summary>
    static HashSet<long> FindKnown()
    {
        var known = new HashSet<long>();
        while (Player is { EquipedWeapon: not null } player && player.FindBetterGear(item => known.Contains(item.ItemSrl)) is { } better)
            known.Add(better.ItemSrl);
        return known;
    }

    void CountTime(NetItem shown)
    {
        if (!self.ActiveInHierarchy)
            return;

        shownFor += Time.Delta;
        if (shownFor <= Stay)
            return;

        Shown.Add(shown.ItemSrl);
        isStale = true;
    }

    void Look()
    {
        isStale = false;
        if (Player is null)
            return;

        // He knows what he has held or worn, also once he has put it away.
        Shown.UnionWith(Player.Worn.OfType<NetItem>().Select(static item => item.ItemSrl));
        var better = Player.IsNarrateGuide ? null : Player.FindBetterGear(static item => Shown.Contains(item.ItemSrl));
        if (better?.ItemSrl != offered?.ItemSrl)
            Show(better);
    }

    void Show(NetItem? better)
    {
        offered = better;
        shownFor = 0;
        self.SetActive(better is not null && HasTime);
        if (better is null)
            return;

        icon.Image = better.csvData.sIconPath;
        why.Text = better is NetWeaponItem ? "txt_gear_harder" : "txt_gear_better";
        deed.Text = better is NetWeaponItem ? "txt_gear_wield" : "txt_gear_wear";
        what.Text = better.csvData.sItemName;
    }

    void Take()
    {
        if (offered is null)
            return;

        Shown.Add(offered.ItemSrl);
        Player?.PutOn(offered);
        Show(null);
    }
}
