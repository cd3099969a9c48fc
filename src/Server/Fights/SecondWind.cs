using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>
/// Lets the great ones of a map recover while the player leaves off fighting. Whoever plays dead, or dresses his wounds at the far end of a room,
/// has to win a part of the fight again.
/// </summary>
sealed class SecondWind : Feature
{
    /// <summary>Seconds of play after a blow in which nobody recovers: one may step aside, or load a gun.</summary>
    const int Pause = 6;

    /// <summary>Seconds in which somebody would recover from everything.</summary>
    const int WholeTime = 90;

    /// <summary>Seconds of play after which a player who leaves off once more is told of it again.</summary>
    const int Reminder = 60;

    /// <summary>The part of his health that somebody gets back at most. Whoever has beaten him further than that has won it for good.</summary>
    const int Part = 3;

    protected internal override void OnSecond(Player player)
    {
        if (player.Get<LocationState>().IsFightHeld || Field.Of(Server, player) is not { } field)
            return;

        var answer = new ProtoMapResAttackResponse();
        foreach (var unit in field.LeftAlone(Pause))
        {
            if (Recover(player, unit))
                answer.attackResInfos.Add(new AttackResInfo { resId = unit.Resource.resId, resHp = unit.Resource.resHp });
        }

        if (answer.attackResInfos.Count > 0)
            player.Send(answer);
    }

    /// <summary>Answers whether there was anything to recover from.</summary>
    bool Recover(Player player, FieldUnit unit)
    {
        var late = unit.Resource;
        var most = UnitMaker.MostHealthOf(late);
        if (late.resHp >= most || Server.Tables.Monster(late.resDataId) is not { } kind || !kind.IsGreat())
            return false;

        var refreshed = Math.Min(unit.Refreshed ?? most, late.resHp + most / Part);
        unit.Refreshed = refreshed;
        if (late.resHp >= refreshed)
            return false;

        var now = player.Get<PlayTime>().Seconds;
        if (player.IsUp() && (unit.RestTold is not { } told || (unit.StruckTime > told && told + Reminder <= now)))
        {
            unit.RestTold = now;
            player.Remark("txt_server_second_wind", kind.sName);
        }

        late.resHp = Math.Min(refreshed, late.resHp + most / WholeTime);
        return true;
    }
}
