using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// How other players look, for their portraits: each has the face, and the hat, with which he walks about. Whoever is there is seen, and the server
/// tells of all others. Until it has, they are remembered, or have the faces that they would have as neighbours.
/// </summary>
sealed class KnownFaces
{
    /// <summary>Seconds after which somebody may have put on another hat.</summary>
    const double Fresh = 30;

    readonly Dictionary<(long PlayerId, int Role), FaceLook> looks = [];

    /// <summary>When the server was last asked about somebody, and what is shown again with its answer; null once it has come.</summary>
    readonly Dictionary<long, (double Time, HashSet<RolePortraits>? Waiting)> asked = [];

    public static KnownFaces Current => World.Current.Get<KnownFaces>();

    /// <param name="playerId">0 for nobody in particular.</param>
    /// <param name="role">That of the portrait.</param>
    /// <param name="portraits">What shows him.</param>
    public FaceLook Find(long playerId, int role, RolePortraits portraits)
    {
        // Lists call this for each row that scrolls in, so nothing is made for it.
        var players = SceneUnitContainer.Players;
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] is NetPawn { NetInfo: { } seen } && seen.PlayerId == playerId)
                return looks[(playerId, role)] = new FaceLook(seen);
        }

        if (playerId > 0)
            Ask(playerId, portraits);
        if (looks.TryGetValue((playerId, role), out var look))
            return look;

        var likeness = Likeness.Of(TableSet.Current, playerId, role);
        var person = new NetDisplayInfo(role);
        person.SetHairStyle(likeness.HairStyle);
        person.SetHairColor(likeness.HairColor);
        person.SetBodyColor(likeness.BodyColor);
        return looks[(playerId, role)] = new FaceLook(person);
    }

    public void Learn(ProtoBasePlayerInfo player)
    {
        looks[(player.playerId, player.roleId)] = new FaceLook(new NetDisplayInfo(player));
        if (!asked.TryGetValue(player.playerId, out var question))
            return;

        asked[player.playerId] = (question.Time, null);
        foreach (var portraits in question.Waiting?.Where(shown => shown.PlayerId == player.playerId) ?? [])
            portraits.Refresh();
    }

    void Ask(long playerId, RolePortraits portraits)
    {
        if (!asked.TryGetValue(playerId, out var question) || Time.Real - question.Time > Fresh)
        {
            asked[playerId] = question = (Time.Real, []);
            NetworkManager.Instance.MapProxy?.C2SPlayerLooks(new() { playerId = playerId });
        }

        question.Waiting?.Add(portraits);
    }
}
