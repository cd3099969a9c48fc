using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using static Game.ServerCore.pb.MoveInfo.AiState;

namespace Server;

/// <summary>
/// Lets guests stand by their host when the late come. His game leads them, and theirs show them where it says that they are. Each counts the blows
/// and the wounds of its own player.
/// </summary>
partial class HomeCompany
{
    /// <summary>Seconds for which somebody goes on as he went, until his host's game tells more of him.</summary>
    const float Foresight = 0.3f;

    /// <summary>Metres that nobody has walked who stands there and fights, and the cosine of an angle by which somebody has turned.</summary>
    const float Stir = 0.1f, Turn = 0.998f;

    /// <summary>Metres from which on somebody has set out just now, and those a second that nobody runs.</summary>
    const float FirstStep = 0.01f, Fastest = 20;

    /// <summary>The map on which a player fights: his own, or the home of the friend whom he visits.</summary>
    public Field? FieldAround(Player player)
    {
        if (InHome(player) is { Host: var host } && host != player)
            return IsAtHome(host) ? Field.Of(Server, host) : null;

        return Field.Of(Server, player);
    }

    /// <summary>Those who visit a player, and whose games show his home.</summary>
    public IEnumerable<Player> GuestsOf(Player host) => PeopleAt(host).Where(guest => guest.Player != host).Select(static guest => guest.Player);

    /// <summary>A host's game has told who is about in his home, and where.</summary>
    public void ShowFoes(Player host, List<ProtoMapFoe> foes)
    {
        if (!IsAtHome(host) || Field.Of(Server, host) is not { } home)
            return;

        var shown = foes.FindAll(foe => !foe.isHidden && float.IsFinite(((Vector3)foe.place).LengthSquared()) && IsWalking(home, foe.resId));
        foreach (var guest in PeopleAt(host).Where(guest => guest.Player != host))
        {
            foreach (var foe in shown)
                ShowFoe(guest, home.FindAlive(foe.resId)!, foe);

            // Whoever has fallen there lies there.
            HideFoes(guest, [.. guest.Foes.Keys.Where(id => !shown.Exists(foe => foe.resId == id) && home.Find(id) is not { isDone: true })]);
        }
    }

    /// <summary>
    /// Shows the others in a home what somebody has struck there. Their games know of no blow but their own players'.
    /// </summary>
    /// <param name="striker">Whose game has counted it, and heard how it went.</param>
    /// <param name="host">Whose home it is.</param>
    /// <param name="blow">How it looks.</param>
    /// <param name="hits">How many hit points those have who were hit.</param>
    public void ShowBlow(Player striker, Player host, S2CUdpFightActionResult blow, ProtoMapResAttackResponse hits)
    {
        if (!IsAtHome(host))
            return;

        blow.opfighter = new() { fightertype = SharedMap.PlayerKind, dataid = striker.Id };
        foreach (var other in PeopleAt(host).Where(other => other.Player != striker))
        {
            other.Player.Send(blow);
            other.Player.Send(hits);
        }
    }

    /// <summary>The others in a home see a player's companion go up to whom he strikes in that one's game.</summary>
    public void ShowHeroBlow(Player player, Hero hero, long struck, int skill)
    {
        if (InHome(player) is { } there)
            Tell(there, new S2CHeroBlow { playerId = player.Id, heroId = hero.Id, resId = struck, skillId = skill });
    }

    /// <summary>What somebody of the late had on him for a guest who has helped to bring him down. His host finds the rest with the body.</summary>
    public void LeaveShare(Player guest, IEnumerable<int> drops, Vector2 place)
    {
        if (InHome(guest) is { } there)
            HomeOf(there).Drops.Scatter(Server.Draw(drops, guest), new Vector3(place.X, 0, place.Y));
    }

    /// <summary>A guest hears once that the late are about to call on his host, and can make ready.</summary>
    void Warn(HomeGuest guest)
    {
        var areNear = IsAtHome(guest.Host) && Server.Feature<Waves>().AreNearHomeOf(guest.Host);
        if (areNear && !guest.IsWarned)
            guest.Player.Remark("txt_server_late_near_host", guest.Host.Name);
        guest.IsWarned = areNear;
    }

    static bool IsWalking(Field home, long serial) => home.FindAlive(serial) is { resType: UnitKind.WaveZombie or UnitKind.Monster };

    void ShowFoe(HomeGuest guest, ProtoMapResource unit, ProtoMapFoe foe)
    {
        Vector3 place = foe.place;
        var facing = foe.facing is { } told && float.IsFinite(((Vector3)told).LengthSquared()) ? (Vector3)told : Vector3.UnitZ;
        var state = foe.isWaiting ? AWAIT_STATE : foe.isFighting ? TRASE_STATE : MOVETO_STATE;
        if (!guest.Foes.TryGetValue(foe.resId, out var last))
        {
            if (Server.Tables.Monster(unit.resDataId) is not { } kind)
                return;

            var newcomer = new ProtoMonsterBasic { monsterSrl = unit.resId, monsterId = kind.iID, pos = place, dir = facing };
            newcomer.attrs.AddRange(SharedMonsters.AttributesOf(unit.attrs, kind, unit.resHp));
            guest.Player.Send(new S2CUdpAddUserScreen { monsterlist = { newcomer } });
        }

        // Whoever runs against something comes no further on any screen.
        var isWalking = foe.speed is > 0 and < Fastest && Vector3.Distance(place, last.Place) >= (last.IsWalking ? Stir : FirstStep);
        var hasTurned = Vector3.Dot(facing, last.Facing) < Turn;
        if (isWalking || state != last.State)
            TellWay(guest.Player, foe, state, isWalking ? [place, place + facing * foe.speed * Foresight] : [place]);
        if (!isWalking && (last.IsWalking || state != last.State || hasTurned || Vector3.Distance(place, last.Place) >= Stir))
            guest.Player.Send(new S2CUdpMonsterStop { monsterkey = foe.resId, srcpos = place, dir = facing });
        guest.Foes[foe.resId] = new(place, hasTurned ? facing : last.Facing, state, isWalking);
    }

    void TellWay(Player guest, ProtoMapFoe foe, MoveInfo.AiState state, List<Vector3> way)
    {
        var news = new MoveInfo { uniqueId = foe.resId, mills = Server.Clock.Now, aiState = (int)state, speed = foe.speed };
        way.ForEach(place => news.poslist.Add(place));
        guest.Send(new S2CUdpMoveByDespos { moveMonsters = news });
    }

    /// <summary>
    /// His host has gone out of their reach. A guest who has just fought them would wonder where they are, unless his host is back at once: he has
    /// only lost his link, or wakes up in his bed.
    /// </summary>
    void Withdraw(HomeGuest guest)
    {
        if (AreWaiting())
            Server.Feature<Remarks>().Say(guest.Player, "txt_server_late_await_host", [guest.Host.Name], isTrue: AreWaiting);
        HideFoes(guest, [.. guest.Foes.Keys]);

        bool AreWaiting() => !IsAtHome(guest.Host) && Server.Feature<Waves>().AreAtHomeOf(guest.Host);
    }

    static void HideFoes(HomeGuest guest, List<long> gone)
    {
        if (gone.Count == 0)
            return;

        var farewell = new S2CUdpRemoveUserScreen();
        farewell.monsterkeys.AddRange(gone);
        guest.Player.Send(farewell);
        gone.ForEach(id => guest.Foes.Remove(id));
    }

    /// <summary>Somebody whom a host's game leads draws back for a blow, which his guests have to see coming, too.</summary>
    void ShowSkill(Player host, C2SFoeSkill request)
    {
        Vector3 facing = request.facing;
        Vector3 place = request.place;
        if (!IsAtHome(host) || !float.IsFinite(facing.LengthSquared() + place.LengthSquared()))
            return;

        foreach (var guest in PeopleAt(host))
        {
            if (guest.Foes.ContainsKey(request.resId))
            {
                guest.Player.Send(new S2CUdpBroadcastUseSkill
                {
                    fighter = new() { fightertype = SharedMap.MonsterKind, dataid = request.resId },
                    skillid = request.skillId,
                    useSkillMill = Server.Clock.Now,
                    pos = place,
                    dir = facing,
                });
            }
        }
    }
}

/// <summary>Where a guest has last seen somebody whom his host's game leads.</summary>
/// <param name="Place">Where he was.</param>
/// <param name="Facing">Where he looked.</param>
/// <param name="State">What he was about.</param>
/// <param name="IsWalking">He was on his way.</param>
readonly record struct SeenFoe(Vector3 Place, Vector3 Facing, MoveInfo.AiState State, bool IsWalking);
