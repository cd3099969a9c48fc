using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Somebody who has a fixed place in the home at which he trades.</summary>
public abstract class PlacedMerchant : IGroundFocus, IHomeMerchant
{
    public CSVHomeFixedFunc? FuncData { get; private set; }

    public MerchantNpcProperty? NpcProperty { get; private set; }

    public Vector3 Center => SceneUnitContainer.GetUnit(NpcProperty?.UnitSrl ?? 0)?.Position ?? Vector3.Zero;

    public float Radius => NpcProperty?.ActiveRange ?? 1;

    public bool UseMarker => true;

    public Color MarkerColor => new(0.21f, 0.91f, 0.14f);

    public abstract bool IsCompleted { get; }

    /// <summary>Takes the place that a row names.</summary>
    /// <param name="funcData">The row.</param>
    /// <param name="unknown">What is logged when it names nobody.</param>
    protected void Place(CSVHomeFixedFunc funcData, string unknown)
    {
        FuncData = funcData;
        if (LocalData.Instance.MonsterGenerator.ContainsKey(funcData.iNPCID) && funcData.fArrBornInfo is [var x, var z, var angle, ..])
            NpcProperty = new MerchantNpcProperty(funcData.iNPCID, new Vector3(x, 0, z), angle);
        else
            MyLog.LogError(unknown);
    }
}

/// <summary>A merchant who stays, and so has no visit to finish.</summary>
public sealed class NetHomeMerchant : PlacedMerchant
{
    public NetHomeMerchant(CSVHomeFixedFunc funcData) => Place(funcData, "商人id不存在");

    public override bool IsCompleted => true;
}
