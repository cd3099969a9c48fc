using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets monsters and strangers appear while a player is on a map.</summary>
sealed class MapSpawns : Feature
{
    const int Percent = 100;

    protected override void Listen()
    {
        OnLogic<C2SAddMonsterResource>(AddMonsters);
        OnLogic<PBRanomNpcAppearRequest>((player, _) => SendStranger(player));
    }

    /// <summary>The client knows when somebody comes. Who, how many at once and how many in all stands in the tables.</summary>
    void AddMonsters(Player player, C2SAddMonsterResource request)
    {
        if (Field.Of(Server, player) is not { } field || request.pos is not { } at || !float.IsFinite(at.x) || !float.IsFinite(at.y))
            return;

        var room = field.Map.iMonsterNumMax - field.Units.Count(unit => unit is { resType: UnitKind.Monster, isDone: false });
        var answer = new S2CAddMonsterResource();
        foreach (var group in request.monster)
        {
            for (var left = Math.Min(group.value, MostOf(field.Map.iMapID, group.key)); left > 0 && room > 0; left--, room--)
            {
                if (field.AddMonster(group.key, new Vector2(at.x, at.y)) is { } unit)
                    answer.monster.Add(unit);
            }
        }

        if (answer.monster.Count > 0)
            player.Send(answer);
    }

    /// <summary>The largest group of one kind that any event of a map brings.</summary>
    int MostOf(int mapId, int monsterId)
    {
        var teams = Server.Tables.CSVSceneSpawnMonster.Where(row => row.iMapID == mapId).SelectMany(row => row.iListMonsterTeamID).ToHashSet();
        return Server.Tables.CSVSpawnMonster.Where(row => teams.Contains(row.iMonsterTeamID))
            .SelectMany(row => row.sMonsterIDAndNum.Split(';'))
            .Select(text => ConfigText.ToV2(text))
            .Where(pair => (int)pair.X == monsterId)
            .Select(pair => (int)pair.Y)
            .DefaultIfEmpty()
            .Max();
    }

    /// <summary>Now and then somebody comes who wants the player's bag.</summary>
    void SendStranger(Player player)
    {
        if (Field.Of(Server, player) is not { } field || Server.Tables.FirstCopy(field.Map.iMapID) is not { } copy
            || field.Units.Count(unit => unit is { resType: UnitKind.Stranger, isDone: false }) >= copy.iMaxNPCNum
            || Server.Dice.Next(Percent) >= copy.iNPCAppearRate)
            return;

        var ids = copy.sRandomNPC.Split(';');
        if (!Numbers.TryInt(ids[Server.Dice.Next(ids.Length)], out var id) || Server.Tables.Stranger(id) is not { } row
            || Server.Tables.Role(row.iRoleType) is not { } role)
            return;

        var stranger = field.Add(new ProtoMapResource { resType = UnitKind.Stranger, resDataId = id, resHp = role.iMaxHP });
        stranger.pos.AddRange([0, 0]);
        var maker = new UnitMaker(Server, player);
        maker.Fill(stranger, [row.iDropID]);
        foreach (var worn in Fighters.ThingsOf(row))
            maker.Put(stranger, worn, 1);
        player.Send(new PBRanomNpcAppearResponse { randomNpc = stranger });
    }
}
