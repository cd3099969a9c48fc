using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Darkens the screen near death and keeps the player from everything but the stick. Its widgets are tied to the screen's edges, so the
/// lower left quarter stays free at every size. It tells who helps the player up; one who has nobody can give up at once.
/// </summary>
public sealed class DeadMask : IApplicationQuitPanel
{
    readonly SceneObject myRoot;

    public DeadMask(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.MainCity.DeadMask, uiRoot);
        myRoot.Bind("GiveUp", () => Player?.GiveUp());
        myRoot.Add<HelperWatch>().Show();
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void AppQuit() => CloseSelf();

    public void CloseSelf() => myRoot.Destroy();

    /// <summary>Companions fight before they help, and may be beaten meanwhile. Other players who are there can help, too.</summary>
    sealed class HelperWatch : Component
    {
        ICharacterUnit? shown;
        ICharacterUnit? shownFallen;
        bool wasHelped;
        bool? wasDogComing;
        int shownSeconds = -1;

        /// <summary>Another player is at it.</summary>
        static bool IsHelped => SceneUnitContainer.MainPlayer is MainPlayerComponent { mnRescurerNetSN: > 0 };

        /// <summary>Whether the player's dog is on the way; null as long as somebody can still help.</summary>
        static bool? IsDogComing =>
            Player is { IsNearDeathState: true, DeadWaitTime: > 0 } ? null : Player?.PlayerDeadData is not null;

        /// <summary>Another player who lies there himself.</summary>
        static ICharacterUnit? Fallen =>
            SceneUnitContainer.FriendPlayers.FirstOrDefault(static other => other is NetPawn { IsAlive: false, IsVisible: true });

        public void Show()
        {
            shown = FindHelper();
            shownFallen = Fallen;
            wasHelped = IsHelped;
            wasDogComing = IsDogComing;
            ShowSeconds();
            Object.Find("Title")!.SetActive(wasDogComing is null);
            Object.Find("GiveUp")!.SetActive(shown is null && wasDogComing is null);
            Object.Find<Label>("Hint").Text = wasDogComing switch
            {
                true => "txt_near_death_dog",
                false => "",
                _ => Hint(shown ?? shownFallen),
            };
        }

        protected override void OnFrame()
        {
            ShowSeconds();
            if (FindHelper() != shown || Fallen != shownFallen || IsHelped != wasHelped || IsDogComing != wasDogComing)
                Show();
        }

        /// <summary>The bar that tells the time, too, may lie under the chat.</summary>
        void ShowSeconds()
        {
            var seconds = Player is { IsNearDeathState: true } fallen ? (int)Math.Max(0, Math.Ceiling(fallen.DeadWaitTime)) : 0;
            if (seconds == shownSeconds)
                return;

            shownSeconds = seconds;
            Object.Find<Label>("Title").Text = LocalData.Instance.Format("txt_near_death", seconds);
        }

        static ICharacterUnit? FindHelper()
        {
            if (SceneUnitContainer.MainPlayer is not { } fallen)
                return null;

            var companion = Player is { IsSyncMap: false } ? Utility.Hero.NearestTo(fallen.Position) : null;
            return companion ?? PlayerNearestTo(fallen.Position);
        }

        static ICharacterUnit? PlayerNearestTo(Vector3 place) => SceneUnitContainer.FriendPlayers
            .Where(other => other is NetPawn { IsAlive: true, IsVisible: true })
            .MinBy(other => Vector3.Distance(place, other.Position));

        static string Hint(ICharacterUnit? other) => other switch
        {
            HeroComponent companion => LocalData.Instance.Format("txt_near_death_helper", companion.Property.Name),
            NetPawn { IsAlive: false, NetInfo: { } fallen } => LocalData.Instance.Format("txt_near_death_both", Markup.Escape(fallen.Name)),
            NetPawn { NetInfo: { } player } =>
                LocalData.Instance.Format(IsHelped ? "txt_near_death_helped" : "txt_near_death_player", Markup.Escape(player.Name)),
            _ => "txt_near_death_hint",
        };
    }
}
