using System.Collections;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server.Tests.Forgery;

/// <summary>Fills requests by chance: mostly with what a field's name suggests and the player could know, else with nonsense.</summary>
sealed class Forger(LocalServer server, Player player, Random dice, IReadOnlyCollection<long> seen)
{
    static readonly long[] Extremes = [0, -1, -20, 1 << 30, int.MaxValue, int.MaxValue - 7, int.MinValue, long.MaxValue, long.MinValue];
    static readonly float[] Lengths = [0, 1e-30f, -3e38f, 1e10f, 1e19f];
    static readonly string[] Texts =
        ["", " ", "a", "Edda", "Maud Ley", "Lamps", "FERRY", "3", "4", "{0}{", "[b]&&\n\0\u202e", "😀😀😀😀", new('x', 50_000)];

    /// <summary>Of the container that the request takes from, and of the one that it puts into.</summary>
    readonly Holdings.Cells[] ends = new Holdings.Cells[2];

    /// <summary>The request lacks a text or a record, or holds a number that is none.</summary>
    public bool IsBroken { get; private set; }

    public ProtoMessage Make(Type kind)
    {
        var all = Holdings.Of(server, player).GroupBy(cells => cells.Kind).ToList();
        for (var end = 0; end < ends.Length; end++)
            ends[end] = Any(dice.Next(2) == 0 ? all[dice.Next(2)] : Any(all))!;
        return Record(kind);
    }

    T? Any<T>(IEnumerable<T>? some) => some?.ToList() is [_, ..] list ? list[dice.Next(list.Count)] : default;

    ProtoMessage Record(Type kind)
    {
        var record = (ProtoMessage)Activator.CreateInstance(kind)!;
        foreach (var field in kind.GetProperties())
        {
            if (field.GetValue(record) is IList list)
            {
                for (var left = Any([0, 1, 1, 1, 1, 2, 2, 3, 40]); left > 0; left--)
                    list.Add(Value(field.PropertyType.GenericTypeArguments[0], kind.Name, field.Name));
            }
            else if (field.CanWrite)
            {
                var isMissing = !field.PropertyType.IsValueType && Breaks();
                field.SetValue(record, isMissing ? null : Value(field.PropertyType, kind.Name, field.Name));
            }
        }

        return record;
    }

    bool Breaks() => dice.Next(400) == 0 && (IsBroken = true);

    object Value(Type type, string record, string field)
    {
        if (type == typeof(string))
            return record == nameof(PBIntStringValue) ? "" : Any(Texts)!;
        if (type == typeof(bool))
            return dice.Next(3) == 0;
        if (type == typeof(float))
            return Breaks() ? float.NaN : dice.Next(8) == 0 ? Any(Lengths) : Near(field) + dice.NextSingle() * 6 - 3;
        if (type.IsAssignableTo(typeof(ProtoMessage)))
            return Record(type);

        var number = dice.Next(20) switch
        {
            0 => Any(Extremes),
            1 => Any(seen),
            _ => Likely(record, field.ToLowerInvariant()) ?? (dice.Next(3) == 0 ? Any(seen) : Any([0, 1, 1, 1, 2, 2, 3, 4, 5, 7, 10, 20])),
        };
        return type == typeof(long) ? number : (object)(int)number;
    }

    float Near(string axis) => server.Feature<SharedMaps>().Of(player)?.Find(player)?.Place is { } at ? axis == "x" ? at.X : at.Z : 0;

    long? Likely(string record, string field)
    {
        var tables = server.Tables;
        var end = ends[Has("dest") ? 1 : 0];
        return field switch
        {
            "weaponitemsrl" or "attackheroid" when dice.Next(3) > 0 => 0,
            "heroid" when record == nameof(ProtoUseItemRequest) && dice.Next(2) == 0 => 0,
            "srl" when record == nameof(ProtoBackBlackmarkItemRequest) => Any(ends[0].Stacks)?.itemSrl,
            "resid" when record == nameof(C2SHomeBoxInteraction) || end.Box != 0 => end.Box,
            "dungeonfightertype" => Any([1, 1, 2, 3, 5, 5, 5]),
            "dataid" => Any([player.Id, Hero(), Unit(), Unit()]),
            "resid" or "attackresid" or "defresid" or "collectpointid" => Unit(),
            "srcresid" or "destresid" => end.Box,
            "buildpos" => dice.Next(18) << 16 | dice.Next(18),
            "buildid" => Any(tables.CSVHomeBuildModel)!.iBuildID,
            "drawingid" => Any(tables.CSVDrawing)!.iDrawingID,
            "itemid" => dice.Next(2) == 0 ? Any(tables.CSVClanDepot)!.iItemID : Any(tables.CSVClanShop)!.iItemID,
            "buffid" => Any(tables.CSVBuffConfig)!.iBuffId,
            "mallid" or "payforid" or "giftid" or "shopid" when dice.Next(3) > 0 =>
                Any([1000, 2000, 3000, 4000, 4100, 4999]) + dice.Next(6),
            "maptype" => tables.CSVMapConfig.Find(map => map.iMapID == player.Get<LocationState>().Entered)?.iMapType,
            "mapid" or "gomapid" or "dungeonid" => dice.Next(2) == 0 ? player.Get<LocationState>().Map : Any(tables.CSVMapConfig)!.iMapID,
            "srcid" => Hero(),
            "targetid" when record == nameof(C2SHeroTreat) => 0,
            "playerid" or "otherplayerid" or "memberid" or "applyid" or "friendid" or "fid" or "targetid" =>
                Any(server.Players.All.Where(other => !other.IsNeighbour || dice.Next(6) == 0))!.Id,
            "pickupsrl" or "ressrl" => Any(seen.Where(serial => serial is > 1_000_000_000 and < 2_000_000_000)),
            _ when Has("itemsrl") => Any(end.Stacks)?.itemSrl,
            _ when Has("inventorytype") => (long)end.Kind,
            _ when Has("itemtype") => (long)end.Part,
            _ when Has("heroid") => Hero(),
            _ when Has("skillid") => dice.Next(2) == 0 ? 1020 : Any(tables.CSVSkill)!.iSkillID,
            _ when Has("srl") || field == "builds" => Building(),
            _ => null,
        };

        bool Has(string part) => field.Contains(part, StringComparison.Ordinal);
    }

    long Hero() => 8_000_000_000 + dice.Next(1, 5);

    long Unit() =>
        Any(server.Feature<SharedMaps>().Of(player)?.Monsters.All.Select(monster => monster.Serial)) is > 0 and var serial ? serial
        : dice.Next(2) == 0 ? dice.Next(1, 100)
        : 100_000 + dice.Next(1, 20);

    /// <summary>Each kind is as likely as any other, however many walls there are.</summary>
    long? Building()
    {
        var raid = server.Get<OpenRaids>().All.Find(raid => raid.RaiderId == player.Id);
        return Any(Any((raid?.Buildings ?? player.Get<HomeState>().Buildings).GroupBy(building => building.buildId)))?.buildSrl;
    }
}
