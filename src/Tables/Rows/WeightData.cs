namespace CSV;

/// <summary>An id with the weight that it has when one is drawn.</summary>
public sealed class WeightData
{
    public int id;
    public int Weight;
}
