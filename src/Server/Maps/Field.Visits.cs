using Game.ServerCore.pb;

namespace Server;

partial class Field
{
    /// <summary>One in so many of the late is out when a player comes back, each time another one.</summary>
    const int Strollers = 4;

    /// <summary>What can be opened on this visit, wasn't there on the last one, and hasn't been opened yet.</summary>
    public IEnumerable<ProtoMapResource> News => turns.Current.Select(set => Find(set.First)).OfType<ProtoMapResource>()
        .Where(static unit => unit is { isDone: false, resType: not UnitKind.Monster });

    public bool IsThereByTurns(long serial) => turns.Know(serial);

    /// <summary>For dice of a visit's own: what it brings changes nothing else.</summary>
    public int SeedOf(int matter)
    {
        const int Day = 24 * 3600 * 1000;
        const int Step = 31;
        return ((((int)(server.Clock.Now / Day) * Step + (int)player.Id) * Step + copy) * Step + Visits) * Step + matter;
    }

    /// <summary>A player who has only stepped out and in again finds all as it was.</summary>
    void BeginVisit()
    {
        BeginEvents();
        var all = player.Get<FieldState>();
        if (all.LastVisited == copy)
            return;

        all.LastVisited = copy;
        state.Given.Clear();
        state.Given.UnionWith(Units.SelectMany(static unit => unit.items).Select(static item => item.itemId));

        // Older saves didn't count.
        state.Visits = state.Visits == 0 && state.Units.Count > 0 ? 2 : state.Visits + 1;
        state.Turns = turns.Choose(state.Visits, LastMet);
        foreach (var kind in state.Turns.ConvertAll(KindAt))
        {
            all.MetByTurns.Remove(kind);
            all.MetByTurns.Add(kind);
        }
    }

    /// <summary>Of two scenes the one that the player has met later has the greater number; -1 for never.</summary>
    int LastMet(int serial) => player.Get<FieldState>().MetByTurns.IndexOf(KindAt(serial));

    string KindAt(int serial) =>
        Places.FirstOrDefault(place => place.iInMapSrl == serial) is { } place ? $"{place.iDataType}:{place.iDataId}" : "";

    /// <summary>How many boxes the player would find if he came now, and how many of them he hasn't emptied.</summary>
    public (int Left, int All) CountBoxes()
    {
        var then = player.Get<FieldState>().LastVisited == copy ? turns : turns.Next(LastMet);
        var boxes = Places.Where(place => place.iDataType != UnitKind.Monster && !IsLeftOut(place.iInMapSrl, then)
            && server.Tables.Point(place.iDataId) is { iCollectType: PointKind.Chest, iAddGrid: > 0 }).ToList();
        var emptied = state.Units.Where(unit => unit.Resource is { isDone: true, items.Count: 0 } && !IsBack(unit))
            .Select(static unit => unit.Resource.resId).ToHashSet();
        return (boxes.Count(box => !emptied.Contains(box.iInMapSrl)), boxes.Count);
    }

    bool IsLeftOut(long serial) => IsLeftOut(serial, turns);

    /// <summary>It is another one's turn. What the player has opened and not emptied waits for him.</summary>
    bool IsLeftOut(long serial, MapTurns turns) => turns.LeaveOut(serial)
        && !state.Units.Exists(unit => !IsBack(unit) && unit.Resource is { isDone: true, items.Count: > 0 } known && known.resId == serial);

    /// <summary>Only of those who are many. Whoever has a trade of his own is in. Those who stand in a row aren't out together.</summary>
    bool IsOut(ProtoMapResource monster) => Visits > 1 && !monster.isDone && !turns.Know(monster.resId)
        && (monster.resId + monster.resId / Strollers + Visits) % Strollers == 0
        && Places.Count(place => place.iDataType == UnitKind.Monster && place.iDataId == monster.resDataId) > Few;
}
