using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>An item that has fallen to the ground.</summary>
public sealed class NetDropResProperty(ProtoMapResource resProto, CSVItemAll? data) : INetFarmMapUnit
{
    public int UnitSrl { get; private set; }

    public long ResSrl { get; } = resProto.resId;

    public float FaceAngle => 0;

    /// <summary>Where it lies: the scene moves it to an open place.</summary>
    public Vector3 SpawnPos { get; set; } =
        NetFarmMapResource.PlaceOf(resProto) is { } place ? GeometryExtensions.OnGround(place) : default;

    /// <summary>The server doesn't know where the player has laid it: it lies at his feet, also when he comes back.</summary>
    public bool IsAtFeet { get; } = resProto.pos.Count == 0;

    public bool IsDone { get; set; }

    public int CurHealth { get; private set; } = resProto.resHp;

    public CSVItemAll? ItemCfg => data;

    public List<int> Drops { get; } = data is null ? [] : [resProto.resDataId];

    public void LinkUnit(int srl) => UnitSrl = srl;

    public void ChangeState(bool done) => IsDone = done;

    public void OnNetDamaged(int curHp)
    {
        CurHealth = curHp;
        IsDone |= curHp < 1;
    }
}
