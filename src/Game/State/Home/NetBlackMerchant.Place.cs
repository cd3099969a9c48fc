using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetBlackMerchant : IGroundFocus, IHomeMerchant
{
    readonly long mlEndTime = proto.appearanceTime + proto.keepTime * 1000L;

    public CSVHomeFixedFunc? FuncData { get; private set; }

    public MerchantNpcProperty? NpcProperty { get; private set; }

    public Vector3 Center => SceneUnitContainer.GetUnit(NpcProperty?.UnitSrl ?? 0)?.Position ?? Vector3.Zero;

    public float Radius => NpcProperty?.ActiveRange ?? 1;

    public bool UseMarker => true;

    public Color MarkerColor => new(0.21f, 0.91f, 0.14f);

    public bool IsCompleted => MillisecondsLeft <= 0;

    /// <summary>Seconds until she goes.</summary>
    public int TimeLeft => (int)(Math.Max(0, MillisecondsLeft) / 1000);

    long MillisecondsLeft => mlEndTime - (NetData.Instance.ServerTime?.currentTimeMillis ?? 0);

    /// <summary>Gives her the place in the home that a row names.</summary>
    public void InitFuncData(CSVHomeFixedFunc funcData)
    {
        FuncData = funcData;
        if (LocalData.Instance.MonsterGenerator.ContainsKey(funcData.iNPCID) && funcData.fArrBornInfo is [var x, var z, var angle, ..])
            NpcProperty = new MerchantNpcProperty(funcData.iNPCID, new Vector3(x, 0, z), angle);
        else
            MyLog.LogError("单个地图事件中包含多个NPC,多余NPC被丢弃");
    }
}
