using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Puts on fighters what a skill does to them for a while, burns those who burn, and takes it off in time.</summary>
sealed class LastingEffects : Feature
{
    /// <summary>The kind of buff that the client puts on and takes off by itself.</summary>
    const int KnockBack = 1;

    const int Poison = 201;

    readonly List<Effect> effects = [];

    /// <summary>A bullet has hit somebody.</summary>
    /// <param name="player">On whose map.</param>
    /// <param name="kind">What was hit, as one of <see cref="FighterKind"/>.</param>
    /// <param name="serial">The unit that was hit.</param>
    /// <param name="bullet">Names the effects.</param>
    public void Add(Player player, int kind, long serial, CSVEvtBullet bullet)
    {
        foreach (var id in bullet.iListAddBuff)
            Add(player, kind, serial, id);
    }

    /// <param name="player">On whose map.</param>
    /// <param name="kind">Who gets it, as one of <see cref="FighterKind"/>.</param>
    /// <param name="serial">The unit that gets it.</param>
    /// <param name="id">The effect.</param>
    public void Add(Player player, int kind, long serial, int id)
    {
        if (Server.Tables.CSVBuffConfig.Find(row => row.iBuffId == id && row.iBuffType != KnockBack) is not { } row)
            return;

        effects.RemoveAll(effect => effect.Player == player && effect.Serial == serial && effect.Row == row);
        effects.Add(new Effect(player, kind, serial, row, Server.Clock.Now + row.iTime));
        player.Send(new S2CBuffUpdate { type = kind, resId = serial, buff = new() { buffId = id } });
    }

    internal protected override void OnStep()
    {
        foreach (var effect in effects.FindAll(effect => effect.End <= Server.Clock.Now))
        {
            effects.Remove(effect);
            effect.Player.Send(new S2CBuffRemove { type = effect.Kind, resId = effect.Serial, buffId = effect.Row.iBuffId });
        }
    }

    internal protected override void OnSecond()
    {
        foreach (var effect in effects.FindAll(effect => effect is { Kind: FighterKind.Unit, Row.iBuffType: Poison }))
        {
            if (Server.Feature<HomeCompany>().FieldAround(effect.Player) is { } field && field.FindAlive(effect.Serial) is { } unit)
                Burn(effect, field, unit);
            else
                effects.Remove(effect);
        }
    }

    static int HarmOf(CSVBuffConfig row) => Numbers.TryInt(row.sBuffParam, out var harm) ? harm : 0;

    void Burn(Effect effect, Field field, ProtoMapResource unit)
    {
        var aftermath = new UnitDamage(Server, effect.Player, field);
        aftermath.Strike(unit, HarmOf(effect.Row), []);
        aftermath.Tell();
    }

    /// <param name="Player">The player whose client shows it.</param>
    /// <param name="Kind">What the one is who has it.</param>
    /// <param name="Serial">The unit that has it.</param>
    /// <param name="Row">What it does.</param>
    /// <param name="End">In the server's milliseconds.</param>
    sealed record Effect(Player Player, int Kind, long Serial, CSVBuffConfig Row, long End);
}
