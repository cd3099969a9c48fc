/*
 * Fills a fixed set of cards with friends nearby in the scene but not beside the player's team
 * cards. OnUpdate moves the row past the visible companions, gives each fitting player the next
 * free place and hides the places left over. Each Place remembers whom it drew last, so that only
 * the health bar is set at every update. A click posts WalkToPlace.
 */
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Shows how his friends do who are in the same place, however far off, after the player's companions. A click leads to them.</summary>
sealed class FriendsRow : INUICtrl
{
    /// <summary>The width of a place.</summary>
    const float Width = 62;

    /// <summary>What only companions have.</summary>
    static readonly string[] companionsOwn = ["SummonBg", "tip", "Dressing"];

    readonly SceneObject row;
    readonly SceneObject companions;
    /// <summary>
    /// The row's position at the start. Each shift is counted from here, so shifts don't add up
    /// from one update to the next.
    /// </summary>
    readonly float left;
    readonly List<Place> places = [];

    public FriendsRow(SceneObject corner)
    {
        row = corner.Find("Friends")!;
        companions = corner.Find("HerosInfo")!;
        left = row.Transform.LocalPosition.X;
        // The children of the row decide how many friends can be shown; any beyond that number are
        // left out.
        for (var i = 0; i < row.ChildCount; i++)
            places.Add(new Place(row[i]));
    }

    public void OnUpdate()
    {
        var taken = 0;
        for (var i = 0; i < companions.ChildCount; i++)
            taken += companions[i].ActiveInHierarchy ? 1 : 0;
        // With two companions visible, the row stands 2 * 62 = 124 to the right of its start.
        row.Transform.LocalPosition = row.Transform.LocalPosition with { X = left + taken * Width };

        var shown = 0;
        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count && shown < places.Count; i++)
        {
            // Places fill without gaps, since shown moves on only for a player who passes all the
            // checks.
            if (others[i] is NetPawn { IsVisible: true, IsNeighbour: false } person && IsMinded(person))
                places[shown++].Show(person);
        }

        // Null hides a place that an earlier update may have filled.
        while (shown < places.Count)
            places[shown++].Show(null);
    }

    /// <summary>At the weir all are of one clan. Whoever belongs to the team has a card already.</summary>
    static bool IsMinded(NetPawn person) => (person.IsPlayersFriend || NetData.Instance.MainPlayerData is { IsClanActivityMap: true })
        && NetData.Instance.NetTeamDataInfo?.GetUdpTeamInfo(person.NetInfo?.PlayerId ?? 0) is null;

    sealed class Place
    {
        readonly SceneObject root;
        readonly RolePortraits face;
        readonly Label name;
        readonly Sprite health;
        /// <summary>
        /// Whom the card was last drawn for, and with which head item. Hiding the card keeps both,
        /// so the same person can come back without being drawn again.
        /// </summary>
        NetPawn? friend;
        int hat;

        public Place(SceneObject root)
        {
            this.root = root;
            face = new RolePortraits(root, "Face");
            name = root.Find<Label>("BarBg/Time");
            health = root.Find<Sprite>("BarBg/Bar");
            foreach (var part in companionsOwn)
                root.Find(part)!.SetActive(false);
            root.Find<Button>("").Clicked = GoThere;
            root.Find<Button>("BarBg").Clicked = GoThere;
        }

        public void Show(NetPawn? person)
        {
            root.SetActive(person is not null);
            if (person?.NetInfo is not { } info)
                return;

            var worn = info.GetEquipmentSlotItemId(NetEquipmentSlot.head);
            // The hat counts too, because the portrait shows it: a new one has to redraw the face
            // even when the person is the same.
            if (person != friend || worn != hat)
            {
                friend = person;
                hat = worn;
                name.Plain = info.Name;
                face.Show(info.RoleType, info.PlayerId);
            }

            // The divisor is at least 1, so a maximum of 0 doesn't divide by zero. Health of 50
            // out of 200 fills 0.25.
            health.Fill = info.CurHP / MathF.Max(1, info.Attr.MaxHP);
        }

        void GoThere()
        {
            // The pawn may have gone since it was drawn, and then the click does nothing. Somebody
            // who can be helped is passed as the pawn itself, anybody else as the position he has
            // at the click.
            if (friend.OrNull() is { } person)
                Post(UIMsg.MsgCode.WalkToPlace, person.CanBeHelped ? person : person.Position);
        }
    }
}
