using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

partial class Field
{
    /// <summary>How many more monsters the map has room for.</summary>
    public int Room =>
        Map.iMonsterNumMax - Units.Count(unit => unit is { resType: UnitKind.Monster, isDone: false, resId: >= FirstOwnSerial });

    /// <summary>
    /// Minutes until somebody is back whom the player has beaten and of whom there is only one; 0 while he is in, and null where he never is.
    /// </summary>
    public int? AbsenceOf(int kind) =>
        Places.FirstOrDefault(place => place.iDataType == UnitKind.Monster && place.iDataId == kind) is { iInMapSrl: var serial }
        ? (int)Math.Ceiling(Math.Max(0, (FindUnit(serial, kind)?.ReturnTime ?? 0) - server.Clock.Now) / 60_000f)
        : null;

    /// <summary>
    /// Whether hardly anybody is up of a kind of which there are more than a few, and nobody has come in their place. The last may stand behind a
    /// bolted door, or where nobody finds them.
    /// </summary>
    public bool IsShortOf(int kind)
    {
        var natives = Places.Where(place => place.iDataType == UnitKind.Monster && !IsLeftOut(place.iInMapSrl))
            .Select(FindAt).OfType<ProtoMapResource>().Where(Is).ToList();
        return natives.Count > Few && natives.Count(unit => !unit.isDone && !StaysAway(unit)) <= Few
            && !Units.Any(unit => unit is { resType: UnitKind.Monster, isDone: false, resId: >= FirstOwnSerial } && Is(unit));

        bool Is(ProtoMapResource unit) => server.Tables.Monster(unit.resDataId) is { } row && server.Tables.SamePerson(row) == kind;
    }

    /// <summary>The serials of those who fight in two halves, and keep away as long as a late self of the player's walks where they stand.</summary>
    public List<long> GreatOnesKeptAway =>
    [
        .. from place in Places
           where place.iDataType == UnitKind.Monster && !IsLeftOut(place.iInMapSrl)
           let unit = FindAt(place)
           where unit is not null && server.Tables.Monster(unit.resDataId) is { iAI2: > 0 } && IsKeptAway(unit)
           select unit.resId,
    ];

    /// <summary>Whoever has kept away comes back from out of sight; null while there is still reason to stay away.</summary>
    public ProtoMapResource? BringBack(long serial)
    {
        if (FindAlive(serial) is not { } unit || StaysAway(unit))
            return null;

        unit.pos.Clear();
        return unit;
    }

    IEnumerable<ProtoMapResource> Pursuers => state.Units.Where(unit => unit.Resource is { isDone: false, resType: UnitKind.Monster } monster
        && (unit.IsBrought || (monster.resId >= FirstOwnSerial && IsFoe(monster) && !IsOfEvent(monster)))).Select(unit => unit.Resource);

    /// <summary>How many of a kind the map's events have brought during this visit, the dead among them.</summary>
    public int CountBrought(int id) => state.Units.Count(unit => unit.IsBrought && unit.Resource.resDataId == id);

    ProtoMapResource? FindAt(CSVMapResourceConfig place) =>
        state.Units.Find(known => known.Resource.resId == place.iInMapSrl)?.Resource ?? Place(place);

    /// <summary>What the tables put there, or who has come in his place since the player is an old hand. They have boxes, too.</summary>
    ProtoMapResource? Place(CSVMapResourceConfig place)
    {
        var level = player.Get<RoleState>().Level;
        var kind = place.iDataType == UnitKind.Monster
            ? Successors.Of(server.Tables, Map.iMapID, level, place.iDataId, place.iInMapSrl)
            : place.iDataId;
        if (place.iDataType == UnitKind.Monster)
            return maker.Monster(place.iInMapSrl, kind, null, VigourOf(kind));

        var filler = turns.Know(place.iInMapSrl) ? new UnitMaker(server, player, new Random(SeedOf(place.iInMapSrl))) : maker;
        var unit = filler.Place(place);
        if (unit?.resType == UnitKind.Chest && server.Tables.Point(kind)?.iAddGrid > 0
            && Successors.BringTo(server.Tables, Map.iMapID, level, place.iInMapSrl) is > 0 and var drop)
            maker.Fill(unit, [drop]);
        return unit;
    }

    /// <summary>
    /// The hit points of somebody who fights in two halves, whatever the player has brought; 0 for all others, and at home. Each companion after the
    /// first makes up for half a player. SecondHalfVigour says how many seconds of blows each withstands. Whoever comes back better armed to somebody
    /// who has beaten him has an easier fight, up to one of half the length. Even who has only seen him before notices his new weapon.
    /// </summary>
    int VigourOf(int kind)
    {
        if (Map.iMapID == WorldEntry.HomeMap || server.Tables.Monster(kind) is not { iAI2: > 0 } row)
            return 0;

        var seconds = server.Tables.ListOf("SecondHalfVigour").Select(static text => ConfigText.ToV2(text))
            .FirstOrDefault(pair => (int)pair.X == kind).Y;
        var vigour = Fighters.Vigour(server, player, row, (int)(seconds * Math.Max(2, 1 + Waves.TeamOf(player).Count) / 2));
        if (state.Fought.TryGetValue(kind, out var before))
            return Math.Clamp(before, vigour / 2, vigour);

        return state.Seen.TryGetValue(kind, out var seen) ? Math.Clamp(seen, vigour * 3 / 4, vigour) : vigour;
    }

    /// <summary>Whoever has survived a fight has the same health in the next one. Who comes in the place of the fallen begins anew.</summary>
    void RememberFoughtOnes()
    {
        foreach (var unit in Units.Where(static unit => unit.resType == UnitKind.Monster))
        {
            var most = UnitMaker.MostHealthOf(unit);
            if (unit.isDone)
            {
                state.Fought.Remove(unit.resDataId);
                state.Seen.Remove(unit.resDataId);
            }
            else if (VigourOf(unit.resDataId) > 0)
            {
                (unit.resHp < most ? state.Fought : state.Seen)[unit.resDataId] = most;
            }
        }
    }

    /// <summary>Adds a monster that one of the map's events brings.</summary>
    public ProtoMapResource? Bring(int id, Vector2 at)
    {
        if (AddMonster(id, at) is not { } unit)
            return null;

        state.Units[^1].IsBrought = true;
        return unit;
    }

    /// <summary>Follows the answer to an entry after a lost link: whom the map's events have brought goes on after the player.</summary>
    public void TellPursuers()
    {
        var answer = new S2CAddMonsterResource();
        answer.monster.AddRange(Pursuers);
        if (answer.monster.Count > 0)
            player.Send(answer);
    }

    /// <summary>The game plays the map's events from the beginning, so they may bring everybody anew.</summary>
    void BeginEvents() => state.Units.ForEach(unit => unit.IsBrought = false);

    /// <summary>Those of the late who still walk.</summary>
    public IEnumerable<ProtoMapResource> Wave => Units.Where(IsOfWave);

    /// <summary>The wave is over: who of it still walks goes.</summary>
    public void SendWaveAway() => state.Units.RemoveAll(unit => IsOfWave(unit.Resource));

    /// <summary>Whoever else walks here goes. Answers their serials.</summary>
    public List<long> SendMonstersAway()
    {
        var gone = state.Units.FindAll(static unit => unit.Resource is { resType: UnitKind.Monster, isDone: false });
        state.Units.RemoveAll(gone.Contains);
        return gone.ConvertAll(static unit => unit.Resource.resId);
    }

    /// <summary>They wait for an owner who has gone out.</summary>
    static bool IsOfWave(ProtoMapResource unit) => unit is { resType: UnitKind.WaveZombie, isDone: false };

    /// <summary>Something that the tables don't place is over, and has nothing left to take.</summary>
    static bool IsSpent(ProtoMapResource unit) => unit is { isDone: true, items.Count: 0 };

    FieldUnit? FindUnit(int serial, int kind) => state.Units.Find(unit => unit.Resource.resId == serial && unit.Resource.resDataId == kind);
}
