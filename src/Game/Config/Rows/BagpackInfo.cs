using System.Numerics;
using CSV;
using Zell.Character;

namespace Zell.GameData;

/// <summary>How a backpack hangs on each kind of character, and in the mouth of a dog that carries it.</summary>
public sealed class BagpackInfo(CSVBagpack data)
{
    readonly Dictionary<int, CSVBagpackConfig> mDictCfgs = [];

    public CSVBagpack Raw { get; set; } = data;

    public string GetModelPath(int roleId) => Find(roleId)?.sModelPath ?? "";

    public string GetBindBone(int roleId) => Find(roleId)?.sBindBone ?? "";

    public Vector3 GetOffset(int roleId) => OffsetOf(Find(roleId)?.fArrOffset);

    public Vector3 GetRotation(int roleId) => ConfigText.ToVec3(Find(roleId)?.fArrRotation);

    public Vector3 GetBiteBagOffset(int roleId) => OffsetOf(Find(roleId)?.fArrBagOffset);

    public Vector3 GetBiteBagRotation(int roleId) => ConfigText.ToVec3(Find(roleId)?.fArrBagRotation);

    /// <summary>A role without a configuration shows its backpack one metre off.</summary>
    static Vector3 OffsetOf(float[]? offset) => offset == null ? Vector3.One : ConfigText.ToVec3(offset);

    CSVBagpackConfig? Find(int roleId)
    {
        if (mDictCfgs.Count == 0)
            Load();
        return mDictCfgs.GetValueOrDefault(roleId);
    }

    void Load()
    {
        foreach (var id in Raw.iListConfigID)
        {
            if (LocalData.Instance.BagpackConfig.TryGetValue(id, out var config))
                mDictCfgs.TryAdd(config.iRoleType, config);
        }
    }
}
