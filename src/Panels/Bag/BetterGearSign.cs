using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows for a while what the player has found that is better than what he holds or wears. A click puts it on.</summary>
public sealed class BetterGearSign : INUICtrl
{
    /// <summary>Seconds for which it is shown, and from one look into the bags to the next.</summary>
    const float Stay = 25, Pause = 1;

    readonly SceneObject self;
    readonly Sprite icon;
    readonly Label what;
    NetItem? offered;
    float shownFor;
    double nextLook;

    /// <param name="corner">The lower right one of the display.</param>
    public BetterGearSign(SceneObject corner)
    {
        self = UIUtiliy.Make(PathDef.CharacterBag.BetterGear, corner);
        icon = self.Find<Sprite>("Icon");
        what = self.Find<Label>("What");
        self.Get<Button>()!.Clicked = Take;
        self.SetActive(false);
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static HashSet<long> Shown => NetData.Instance.ShownGear ??= [];

    public void OnUpdate()
    {
        shownFor += self.ActiveInHierarchy ? Time.Delta : 0;
        if (Time.Now < nextLook)
            return;

        nextLook = Time.Now + Pause;
        if (offered is not null && shownFor > Stay)
            Shown.Add(offered.ItemSrl);
        var better = Player is { IsNarrateGuide: false } player ? player.FindBetterGear(static item => Shown.Contains(item.ItemSrl)) : null;
        if (better?.ItemSrl != offered?.ItemSrl)
            Show(better);
    }

    void Show(NetItem? better)
    {
        offered = better;
        shownFor = 0;
        self.SetActive(better is not null);
        if (better is null)
            return;

        icon.Image = better.csvData.sIconPath;
        what.Text = LocalData.Instance.Format(better is NetWeaponItem ? "txt_gear_harder" : "txt_gear_better", better.csvData.sItemName);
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
