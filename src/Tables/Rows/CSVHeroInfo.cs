using Zell.Character;

namespace CSV;

partial class CSVHeroInfo
{
    /// <summary>The places near the player that the hero likes, by weight.</summary>
    public readonly List<WeightData> FollowPoint = [];

    /// <summary>Speed in percent by direction.</summary>
    public readonly Dictionary<int, int> TowarDic = [];

    public override void PrePostDeserialize(TableSet tables)
    {
        ParseFollowPoint();
        DirectionSpeeds.Parse(sTowardSpeedPer, TowarDic);
    }

    /// <param name="angle">Between the way the hero goes and the way they face, in degrees.</param>
    public float GetSpeedPre(float angle) => DirectionSpeeds.Factor(TowarDic, angle);

    void ParseFollowPoint()
    {
        foreach (var entry in sFollowPoint.Split(';'))
        {
            var (id, weight) = ConfigText.ToIITuple(entry, '#');
            FollowPoint.Add(new() { id = id, Weight = weight });
        }
    }
}
