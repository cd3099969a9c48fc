using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Makes the things of a map as their tables describe them.</summary>
/// <param name="server">Whose tables are used.</param>
/// <param name="player">Who finds them.</param>
/// <param name="dice">Null for the server's.</param>
/// <param name="laidOut">What the place has given already.</param>
sealed class UnitMaker(LocalServer server, Player player, Random? dice = null, HashSet<int>? laidOut = null)
{
    // The slots of somebody who swaps: for what he wants, and afterwards for what he gives.
    const int TraderNeeds = 3;
    const int TraderGoods = 10;

    readonly TableSet tables = server.Tables;

    /// <summary>Nobody comes back with six bats, nor with one of everything.</summary>
    readonly HashSet<int> laidOut = laidOut ?? [];

    /// <summary>Null when the tables don't know what is to stand there.</summary>
    public ProtoMapResource? Place(CSVMapResourceConfig place)
    {
        if (place.iDataType == UnitKind.Monster)
            return Monster(place.iInMapSrl, place.iDataId, null);
        if (tables.Point(place.iDataId) is not { } point)
            return null;

        var unit = new ProtoMapResource
        {
            resId = place.iInMapSrl,
            resType = point.iCollectType == PointKind.Trader ? UnitKind.Trader : place.iDataType,
            resDataId = place.iDataId,
            resHp = point.iMaxHP,
        };
        if (point.iCollectType == PointKind.Chest)
            Fill(unit, DropsOf(point));
        return unit;
    }

    /// <param name="serial">Its number on the map.</param>
    /// <param name="id">Its row in the table of monsters.</param>
    /// <param name="at">Where it stands; null leaves that to the tables.</param>
    /// <param name="health">Its hit points, where they are more than those of its row.</param>
    public ProtoMapResource? Monster(long serial, int id, Vector2? at, int health = 0)
    {
        if (tables.Monster(id) is not { } row)
            return null;

        var most = Math.Max(health, row.iMaxHP);
        var unit = new ProtoMapResource { resId = serial, resType = UnitKind.Monster, resDataId = id, resHp = most };
        unit.attrs.AddRange(AttributesOf(tables, row, most));
        if (at is { } place)
            unit.pos.AddRange([(int)MathF.Round(place.X), (int)MathF.Round(place.Y)]);
        return unit;
    }

    /// <summary>Puts what was drawn into something that can be opened.</summary>
    public void Fill(ProtoMapResource unit, IEnumerable<int> drops)
    {
        foreach (var item in server.Draw(drops, player, laidOut, dice: dice))
        {
            Put(unit, item.itemId, item.itemCount);
            laidOut.Add(item.itemId);
        }
    }

    public void Put(ProtoMapResource unit, int itemId, int count) =>
        new Container(tables, unit.items, SlotsOf(tables, unit), player.Get<Belongings>().NewSerial, _ => { }) { HoldsFinds = true }
            .Add(itemId, count);

    public static int SlotsOf(TableSet tables, ProtoMapResource unit) => unit.resType switch
    {
        UnitKind.Trader => unit.isDone ? TraderGoods : TraderNeeds,
        UnitKind.Chest or UnitKind.Point when tables.Point(unit.resDataId) is { iAddGrid: > 0 } chest => chest.iAddGrid,
        _ => Math.Max(tables.Global("MonsterGridNum", 1), unit.items.Count),
    };

    public static IEnumerable<int> DropsOf(CSVMapCollectPoint point) =>
        point.sDropId.Split(';').Select(Numbers.IntOrZero).Prepend(point.iDropRateID);

    public static int MostHealthOf(ProtoMapResource unit) =>
        (int)(unit.attrs.Find(static value => value.type == (int)EAttrType.HpMAx)?.value ?? 0);

    /// <summary>What the client must know, since it doesn't read these columns.</summary>
    public static IEnumerable<PBAttrValue> AttributesOf(TableSet tables, CSVMonsterGenerator row, int? health = null)
    {
        var totals = new AttributeTotals();
        totals.Add(EAttrType.HpMAx, health ?? row.iMaxHP);
        totals.Add(EAttrType.Atk, row.iAttack);
        totals.Add(EAttrType.Def, row.iDefense);
        totals.Add(EAttrType.Speed, row.fWalkSpeed);
        totals.Add(EAttrType.RotateSpeed, row.fRotSpeed);
        totals.Add(tables.Attributes.Parse(row.sAttribute));
        return totals.All.Select(total => new PBAttrValue { type = total.Kind, value = total.Value });
    }
}
