using CSV;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Tells a player who builds when waves come to his home, and what makes them grow.</summary>
static class WaveForecast
{
    /// <summary>Seconds after nightfall up to which more of the late can set out for a home that has grown warm enough for them.</summary>
    const int StillTonight = 540;

    /// <summary>Until the wave is there that has set out, 0 shortly before, -1 once it is; null when none has.</summary>
    public static int? MinutesLeft => Wave is { IsInHome: true } ? -1 : Wave?.MinutesLeft;

    static NetZWaveState? Wave => NetData.Instance.ZWaveState;

    /// <summary>They hurry for such a home, unless they have been there in this night or it is too far gone.</summary>
    static string FirstNight => Wave is { IsAwaitingNight: true } foretold ? foretold.NightName : LocalData.Instance.GetString(
        SunLightSwitcher.UntilLight is > 0 and var left && SunLightSwitcher.NightLength - left > StillTonight
            ? "txt_wave_night_1"
            : "txt_wave_night_0");

    /// <summary>Whether anything stands at home that they would come for.</summary>
    static bool IsInviting => NetData.Instance.HomeData?.lBuilds.Exists(
        build => LocalData.Instance.ZWaveParam.lMonsterTarget.Contains(build.BuildID)) == true;

    /// <summary>Empty before the first lamp, fire or bed. While a wave is on its way or there, it tells of that one.</summary>
    public static string For(int comfort)
    {
        var texts = LocalData.Instance;
        var isForetold = Wave is { IsAwaitingNight: true } && NetData.Instance.GuideInfo is not { ZombieWaveNoticed: 0 };
        if (Wave is { } wave && !isForetold)
            return wave.TellBriefly();

        var steps = texts.ZombieWaveConfig.Values.Select(wave => wave.iLuxuryMin).Order().ToList();
        if (steps is not [var first, ..] || !IsInviting)
            return "";
        if (comfort < first)
            return texts.Format("txt_home_waves_from", first);

        var next = steps.Find(step => step > comfort);
        if (isForetold)
        {
            return texts.Format(
                next > 0 ? "txt_home_waves_next_grow" : "txt_home_waves_next", Wave!.NightName, NetZWaveState.NameOf(Wave.Side), next);
        }

        return next > 0 ? texts.Format("txt_home_waves_grow", next) : texts.GetString("txt_home_waves");
    }

    /// <summary>
    /// Tells a host what more comfort has brought him: others than before come from now on. Before the first step nobody has come yet.
    /// </summary>
    public static void TellStep(int before, int comfort)
    {
        var steps = LocalData.Instance.ZombieWaveConfig.Values.Select(static wave => wave.iLuxuryMin).Order().ToList();
        var former = steps.FindLast(step => step <= before);
        var now = steps.FindLast(step => step <= comfort);
        if (!IsInviting || former == 0 || now <= former)
            return;

        var newcomer = NewIn(now, former);
        ShowTip(newcomer is null ? "txt_home_waves_step_more" : "txt_home_waves_step", now, newcomer, FirstNight);
    }

    /// <summary>
    /// The strongest of those who come first to such a home, in the second row of its kind, and didn't come before; null for nobody.
    /// </summary>
    static string? NewIn(int comfort, int former)
    {
        var waves = LocalData.Instance.ZombieWaveConfig.Values;
        var known = waves.Where(wave => wave.iLuxuryMin <= former && former <= wave.iLuxuryMax)
            .SelectMany(KindsIn).Select(static kind => kind.sName).ToList();
        return waves.Where(wave => wave.iLuxuryMin == comfort).Skip(1).Take(1).SelectMany(KindsIn)
            .Where(kind => !known.Contains(kind.sName) && !LocalData.Instance.ZWaveParam.Last.Contains(kind.iID))
            .MaxBy(static kind => kind.iMaxHP)?.sName;
    }

    static IEnumerable<CSVMonsterGenerator> KindsIn(CSVZombieWaveConfig wave) => wave.sMonsters.Split(';')
        .Select(static kind => LocalData.Instance.MonsterGenerator.GetValueOrDefault(ConfigText.ToIITuple(kind, '#').Item1))
        .OfType<CSVMonsterGenerator>();
}
