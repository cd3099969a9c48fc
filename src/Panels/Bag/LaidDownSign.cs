using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows what a friend beside the player has laid down. A click fetches it, wherever it lies, and the server hands over all of it.</summary>
public sealed class LaidDownSign : INUICtrlMsg
{
    /// <summary>Metres from a friend within which something falls that he lays down: he is seen a little behind where he stands.</summary>
    const float AtHisFeet = 1.5f;

    /// <summary>Metres within which it is meant for the player.</summary>
    public const float Near = 12;

    readonly SceneObject self;
    readonly Sprite icon;
    readonly Label why, what;
    readonly List<BattleDropItemUnit> offered = [];

    /// <param name="corner">The lower right one of the display.</param>
    public LaidDownSign(SceneObject corner)
    {
        self = UIUtiliy.Make(PathDef.CharacterBag.LaidDown, corner);
        icon = self.Find<Sprite>("Icon");
        why = self.Find<Label>("Why");
        what = self.Find<Label>("What");
        self.Get<Button>()!.Clicked = Take;
        self.SetActive(false);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is not { Code: UIMsg.MsgCode.AddSyncChestIcon, Data: int srl } || SceneUnitContainer.GetUnit(srl) is not BattleDropItemUnit thing
            || !IsGift(thing))
            return;

        offered.Add(thing);
        Show();
    }

    public void OnUpdate()
    {
        if (offered.Count > 0 && offered.RemoveAll(IsOver) > 0)
            Show();
    }

    static bool IsOver(BattleDropItemUnit thing) =>
        thing.IsDestroyed || SceneUnitContainer.MainPlayer is not { } player || thing.Place.HorizonDistance(player.Position) > Near;

    /// <summary>A friend has just laid it down where he stands.</summary>
    static bool IsGift(BattleDropItemUnit thing) => !IsOver(thing) && SceneUnitContainer.FriendPlayers.OfType<NetPawn>().Any(
        friend => friend is { NetInfo.SharesThings: true, IsAlive: true } && friend.CProperty?.Name == thing.Giver
            && friend.Position.HorizonDistance(thing.Source) < AtHisFeet);

    void Show()
    {
        self.SetActive(offered.Count > 0);
        if (offered is not [var thing, ..] || LocalData.Instance.ItemAll.GetValueOrDefault(thing.Items[0]) is not { } item)
            return;

        icon.Image = item.sIconPath;
        why.Plain = LocalData.Instance.Format("txt_gear_for_you", thing.Giver);
        var name = thing.Count > 1 ? $"{item.sItemName} ×{thing.Count}" : item.sItemName;
        var hasMore = offered.Count(other => other.Giver == thing.Giver) > 1;
        what.Text = hasMore ? LocalData.Instance.Format("txt_gear_and_rest", name) : name;
    }

    void Take()
    {
        if (offered.Count > 0)
            Post(UIMsg.MsgCode.WalkToPlace, offered[0]);
    }
}
