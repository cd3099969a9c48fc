/*
 * Holds tuning values in public fields and fills them by reflection from table rows. Append keeps
 * the first row of a key for GetIntValue, then parses the text into the field that answers to the
 * key. The story guide key goes its own way, since its one text fills two fields. A key without a
 * field can still be read through GetIntValue.
 */
using System.Collections.Frozen;
using System.Reflection;
using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The tuning values of the game. Those that the tables don't set keep their defaults.</summary>
public sealed partial class GlobalParam
{
    const int WholeNumber = 1;
    const string StoryGuide = "IsCompileStoryGuide";

    /// <summary>
    /// The table key of a field where the two names differ: a row "ClanId" sets ClansBuildId. It
    /// must stand above fields, whose initializer reads it, because static initializers run in
    /// textual order.
    /// </summary>
    static readonly FrozenDictionary<string, string> keysOfFields = new Dictionary<string, string>
    {
        [nameof(ChatItemFreeCostNum)] = "ChatItemFreeNum",
        [nameof(BicycleMaxDurability)] = "BicycleDurability",
        [nameof(ClansBuildId)] = "ClanId",
        [nameof(ClanCreateGold)] = "CreateClanGold",
    }.ToFrozenDictionary();

    static readonly FrozenDictionary<string, FieldInfo> fields = typeof(GlobalParam)
        .GetFields()
        .Where(f => !f.Name.StartsWith(StoryGuide, StringComparison.Ordinal))
        .ToFrozenDictionary(f => keysOfFields.GetValueOrDefault(f.Name, f.Name));

    readonly Dictionary<string, CSVGlobalParam> mAllParams = [];

    /// <summary>Takes a row. Of rows with one key the first is kept, but the last sets the value.</summary>
    public void Append(CSVGlobalParam data)
    {
        // With whole-number rows 5 and then 7 for one int field, GetIntValue gives 5 while the
        // field holds 7.
        mAllParams.TryAdd(data.sKey, data);
        if (data.sKey == StoryGuide)
            ReadStoryGuide(data.sValue);
        else if (fields.TryGetValue(data.sKey, out var field))
            Read(field, data.sValue);
    }

    /// <summary>The whole number of a key; 0 when there is none.</summary>
    public int GetIntValue(string key)
    {
        if (!mAllParams.TryGetValue(key, out var data))
        {
            MyLog.LogError($"CSVGlobalParam no find key : {key}");
            return 0;
        }
        // A row of another type gives 0 without a log entry.
        return data.iType == WholeNumber ? ReadInt(data.sValue, key) : 0;
    }

    void Read(FieldInfo field, string text)
    {
        if (field.FieldType == typeof(int))
            field.SetValue(this, ReadInt(text, field.Name));
        else if (field.FieldType == typeof(float))
            field.SetValue(this, ReadFloat(text, field.Name == nameof(PlunderPetAttackRate) ? "_" + field.Name : field.Name));
        else if (field.FieldType == typeof(string))
            field.SetValue(this, text);
        else
            ReadItems((float[])field.GetValue(this)!, text, field.Name);
    }

    void ReadStoryGuide(string text)
    {
        // Split gives at least one part, so parts[0] exists. "12" sets the id alone, "12;3" the
        // group id too.
        var parts = text.Split(';');
        IsCompileStoryGuideId = ReadInt(parts[0], "_" + StoryGuide);
        if (parts.Length > 1)
            IsCompileStoryGuideGroupId = ReadInt(parts[1], "_" + StoryGuide);
    }

    /// <summary>
    /// Writes into the array that the field already holds, so its length decides how many numbers
    /// are read.
    /// </summary>
    static void ReadItems(float[] items, string text, string name)
    {
        var parts = text.Split(';');
        // Too few parts leave the whole array as it was; parts beyond its length are ignored.
        if (parts.Length < items.Length)
        {
            ReportUnreadable(name);
            return;
        }
        for (var i = 0; i < items.Length; i++)
            items[i] = ReadFloat(parts[i], name);
    }

    static int ReadInt(string text, string name)
    {
        if (!Numbers.TryInt(text, out var value))
            ReportUnreadable(name);
        return value;
    }

    static float ReadFloat(string text, string name)
    {
        if (!Numbers.TryFloat(text, out var value))
            ReportUnreadable(name);
        return value;
    }

    static void ReportUnreadable(string name) => MyLog.LogError($"GlobalParam 解析 {name} 失败");
}
