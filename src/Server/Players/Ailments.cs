namespace Server;

/// <summary>Lets silt and infection do their work while somebody plays. Alone they make nobody die.</summary>
sealed class Ailments : Feature
{
    const int SiltRises = 6;
    const int SiltFalls = 2;
    const int MuchSilt = 300;
    const int SiltHurts = 10;
    const int InfectionHurts = 3;

    protected internal override void OnSecond(Player player)
    {
        var seconds = player.Get<PlayTime>().Seconds;
        var state = player.Get<VitalState>();
        var vitals = new Vitals(Server, player);
        var place = player.Get<LocationState>();
        if (seconds % SiltRises == 0 && Server.Tables.Map(place.Shared != 0 ? place.Shared : place.Entered) is { iPollution: > 0 })
            vitals.AddSilt(1);
        if (seconds % SiltFalls == 0 && place.Entered == WorldEntry.HomeMap)
            vitals.AddSilt(-1);
        var isIll = state.Infection >= Server.Tables.Global("InfectMax", int.MaxValue);
        if (state.Health > 1 && (IsDue(SiltHurts, state.Silt > MuchSilt) || IsDue(InfectionHurts, isIll)))
            vitals.AddHealth(-1);

        bool IsDue(int interval, bool hurts) => hurts && seconds % interval == 0;
    }
}
