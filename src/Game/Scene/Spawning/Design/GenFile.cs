using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A place at which somebody of a map comes in.</summary>
public abstract class GenPoint
{
    CSVModelConfig? config;

    public int GenId { get; init; }

    public Vector3 Position { get; init; }

    /// <summary>The narrower side of the body; 1 while the model isn't known.</summary>
    public float Raidus => config is null ? 1 : MathF.Min(config.fArrCollider[0], config.fArrCollider[2]);

    protected int ModelId => config?.iConfigID ?? 0;

    public void FillData(CSVModelConfig? config) => this.config = config;
}

/// <summary>Reads the text files into which designers export the spawn points of a map.</summary>
static class GenFile
{
    const int RouteType = 1;

    /// <summary>
    /// The lines of a file, each split at its commas, that have enough fields and begin with a number. The others are reported.
    /// </summary>
    public static IEnumerable<(int Number, string[] Fields)> Lines(string name, int leastFields, string reader)
    {
        // The reader finds out by itself that an exported file is in UTF-16.
        using var text = new StreamReader(new MemoryStream(BuiltIn.Load<TextAsset>($"MapData/{name}")?.Bytes ?? []));
        while (text.ReadLine()?.Split(',') is { } fields)
        {
            if (fields.Length < leastFields)
                MyLog.LogError($"{reader} 数据行长度不对");
            else if (Numbers.TryInt(fields[0], out var number))
                yield return (number, fields);
            else
                MyLog.LogError($"{reader} 数据类型不对");
        }
    }

    /// <summary>The points of a file. A number that is none ends the reading with a <see cref="FormatException"/>.</summary>
    public static IEnumerable<(int Type, int GenId, Vector3 Position, float Angle)> Points(string name, string reader)
    {
        foreach (var (type, fields) in Lines(name, 2, reader))
        {
            if (type == RouteType && fields.Length < 3)
            {
                MyLog.LogError($"{reader} 寻路类型但数据长度不对");
            }
            else if (fields[1].Split('#') is [var id, var x, var z, var angle, ..])
            {
                yield return (type, Numbers.TryInt(id, out var genId) ? genId : throw new FormatException(id), Place(x, z), Number(angle));
            }
            else
            {
                MyLog.LogError($"{reader} 基本定义数据长度不对");
                yield return (type, 0, default, 0);
            }
        }
    }

    public static Vector3 Place(string x, string z) => new(Number(x), 0, Number(z));

    /// <summary>Notes a model that a map needs, once.</summary>
    public static void AddOnce(this List<AIUnitPreloadInfo> units, CSVModelConfig model, CSVMonsterAI? ai)
    {
        if (!units.Exists(unit => unit.Cfg.iConfigID == model.iConfigID))
            units.Add(new AIUnitPreloadInfo(model, ai));
    }

    static float Number(string text) => Numbers.TryFloat(text, out var number) ? number : throw new FormatException(text);
}
