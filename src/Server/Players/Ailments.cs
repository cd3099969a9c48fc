using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets pollution, infection and dressings do their work while somebody plays. Alone the first two make nobody die.</summary>
[After(typeof(Needs))]
sealed class Ailments : Feature
{
    const int PollutionRises = 6;
    const int PollutionFalls = 2;
    const int MuchPollution = 300;
    const int PollutionHurts = 10;
    const int InfectionHurts = 3;

    protected internal override void OnSecond(Player player)
    {
        var seconds = player.Get<PlayTime>().Seconds;
        var state = player.Get<VitalState>();
        var vitals = new Vitals(Server, player);
        var place = player.Get<LocationState>();
        if (seconds % PollutionRises == 0 && Server.Tables.Map(place.Shared != 0 ? place.Shared : place.Entered) is { iPollution: > 0 })
            vitals.AddPollution(1);
        if (seconds % PollutionFalls == 0 && place.Entered == WorldEntry.HomeMap)
            vitals.AddPollution(-1);
        if (!place.IsFightHeld)
            vitals.Mend();
        var isIll = state.Infection >= Server.Tables.Global("InfectMax", int.MaxValue);
        if (state.Health > 1 && (IsDue(PollutionHurts, state.Pollution > MuchPollution) || IsDue(InfectionHurts, isIll)))
            vitals.AddHealth(-1);

        bool IsDue(int interval, bool hurts) => hurts && seconds % interval == 0;
    }

    /// <summary>A client can tell of pollution that it has met, but not wash any off.</summary>
    protected override void Listen() => OnLogic<ProtoMapPlayerPollutionRequest>((player, request) =>
        new Vitals(Server, player).AddPollution(Math.Clamp(request.pollution, 0, MuchPollution)));
}
