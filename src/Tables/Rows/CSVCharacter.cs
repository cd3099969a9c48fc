namespace CSV;

partial class CSVCharacter
{
    /// <summary>Speed in percent by direction.</summary>
    public readonly Dictionary<int, int> TowarDic = [];

    public override void PrePostDeserialize(TableSet tables) => DirectionSpeeds.Parse(sTowardSpeedPer, TowarDic);

    /// <param name="angle">Between the way the character goes and the way it faces, in degrees.</param>
    public float GetSpeedPre(float angle) => DirectionSpeeds.Factor(TowarDic, angle);
}
