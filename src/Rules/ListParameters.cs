using CSV;

namespace Rules;

/// <summary>Reads tuning values that list several things.</summary>
public static class ListParameters
{
    /// <summary>What a parameter lists between its semicolons; nothing when the tables don't set it.</summary>
    public static string[] ListOf(this TableSet tables, string key) => tables.CSVGlobalParam.Find(row => row.sKey == key)?.sValue.Split(';') ?? [];
}
