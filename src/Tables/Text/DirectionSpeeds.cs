using Zell.Character;

namespace CSV;

/// <summary>How fast somebody moves in a fight, by the angle between the way they go and the way they face.</summary>
public static class DirectionSpeeds
{
    const int Bands = 4;
    const float BandWidth = 45;

    /// <summary>Reads a text like "100,90,80,70": percent for ahead, half aside, half back and back.</summary>
    public static void Parse(string text, Dictionary<int, int> percents)
    {
        var pieces = text.Split(',');
        if (pieces.Length > Bands)
            return;

        for (var band = 0; band < Bands; band++)
            percents[band] = Numbers.ToInt(pieces[band]);
    }

    public static float Factor(Dictionary<int, int> percents, float angle)
    {
        for (var band = 0; band < Bands; band++)
        {
            if (angle <= (band + 1) * BandWidth)
                return percents.TryGetValue(band, out var percent) ? percent / 100f : 1;
        }
        return 1;
    }
}
