using CSV;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Tells a player who builds when waves come to his home, and what makes them grow.</summary>
static class WaveForecast
{
    /// <summary>Until the wave is there that has set out, 0 shortly before, -1 once it is; null when none has.</summary>
    public static int? MinutesLeft => Wave is { IsInHome: true } ? -1 : Wave?.MinutesLeft;

    static NetZWaveState? Wave => NetData.Instance.ZWaveState;

    /// <summary>Whether anything stands at home that they would come for.</summary>
    static bool IsInviting => NetData.Instance.HomeData?.lBuilds.Exists(
        build => LocalData.Instance.ZWaveParam.lMonsterTarget.Contains(build.BuildID)) == true;

    /// <summary>Empty before the first lamp, fire or bed. While a wave is on its way or there, it tells of that one.</summary>
    public static string For(int comfort)
    {
        var texts = LocalData.Instance;
        var isForetold = Wave is { IsAwaitingNight: true } && NetData.Instance.GuideInfo is not { ZombieWaveNoticed: 0 };
        if (Wave is { } wave && !isForetold)
            return wave.Tell();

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

    /// <summary>Tells a host what more comfort has brought him: others than before come from now on. Before the first step nobody has come yet.</summary>
    public static void TellStep(int before, int comfort)
    {
        var waves = LocalData.Instance.ZombieWaveConfig.Values.OrderBy(static wave => wave.iLuxuryMin).ToList();
        if (IsInviting && waves.FindLast(wave => wave.iLuxuryMin <= before) is { } former
            && waves.FindLast(wave => wave.iLuxuryMin <= comfort) is { } now && now.iLuxuryMin > former.iLuxuryMin)
        {
            var newcomer = NewIn(now, former);
            ShowTip(newcomer is null ? "txt_home_waves_step_more" : "txt_home_waves_step", now.iLuxuryMin, newcomer);
        }
    }

    /// <summary>The strongest of a wave who didn't come before; null for nobody.</summary>
    static string? NewIn(CSVZombieWaveConfig wave, CSVZombieWaveConfig former)
    {
        var known = KindsIn(former).Select(static kind => kind.sName).ToList();
        return KindsIn(wave).Where(kind => !known.Contains(kind.sName)).MaxBy(static kind => kind.iMaxHP)?.sName;
    }

    static IEnumerable<CSVMonsterGenerator> KindsIn(CSVZombieWaveConfig wave) => wave.sMonsters.Split(';')
        .Select(static kind => LocalData.Instance.MonsterGenerator.GetValueOrDefault(ConfigText.ToIITuple(kind, '#').Item1)).OfType<CSVMonsterGenerator>();
}
