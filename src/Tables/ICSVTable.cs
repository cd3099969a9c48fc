namespace CSV;

/// <summary>A row of a configuration table.</summary>
public abstract class ICSVTable
{
    /// <summary>Reads the columns in their order.</summary>
    public abstract void Deserialize(CSVReader reader);

    /// <summary>Writes the columns in their order.</summary>
    public abstract void Serialize(CSVWriter writer);

    /// <summary>Derives what the row knows beyond its columns, once these are read and the row stands in its table.</summary>
    public virtual void PrePostDeserialize(TableSet tables) { }
}
