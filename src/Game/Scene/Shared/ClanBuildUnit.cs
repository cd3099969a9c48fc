using System.Globalization;
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>One of the clan's buildings on its map. It turns red when it is hit, and becomes a ruin when it falls.</summary>
public sealed class ClanBuildUnit : FixedUnit
{
    const float DamageSeconds = 5;

    MeshRenderer? mMesh;
    Material[] mMatDefaultState = [];
    Material[] mMatDamageState = [];
    double mfDamageStateEndTime = double.MaxValue;

    public NetClanBuilding? NetInfo { get; private set; }

    /// <summary>Puts a building on its mark, if the scene has that and it doesn't stand there yet.</summary>
    public static void Raise(NetClanBuilding building)
    {
        var row = building.Data;
        if (World.Current.Scenes.Find(row.sModelAnchor) is not { } anchor
            || SceneUnitContainer.GetUnit<ClanBuildUnit>(building.SceneUnitSrl) is not null)
            return;

        var root = new SceneObject(string.Create(CultureInfo.InvariantCulture, $"clanbuild{row.iFuncID}"));
        Tools.LinkToParent(root, anchor, true);
        var unit = root.Add<ClanBuildUnit>();
        unit.RegisterToSceneMgr();
        unit.InitInfo(building);
        building.LinkUnit(unit.Srl);
        if (building.CurHp < 1)
            unit.Dead();
        else
            unit.Load(row.sModelPath);
    }

    /// <summary>Whether the building hides one place from the other.</summary>
    public bool IsBetween(Vector3 from, Vector3 to) => mMesh.OrNull()?.IsBetween(from, to) == true;

    /// <summary>Whether somebody stands so many metres from it, or nearer.</summary>
    public bool IsWithin(float reach, Vector3 place) =>
        mMesh.OrNull()?.Bounds is { } body && (body with { Extents = body.Extents + new Vector3(reach) }).Contains(place);

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        mLoadedGo.OrNull()?.Destroy();
        mfDamageStateEndTime = double.MaxValue;
        base.OnModelLoaded(template, clips, modelPath);
        mMesh = template.OrNull()?.GetBelow<MeshRenderer>();
        if (mMesh is null)
            return;

        mMatDefaultState = mMesh.Materials;
        if (ResourceManager.Instance.UIAsset?.LoadDirectly(PathDef.BuildDamage) is Material red)
            mMesh.AddMaterial(red);
        mMatDamageState = mMesh.Materials;
        mMesh.Materials = mMatDefaultState;
    }

    public void InitInfo(NetClanBuilding info) => NetInfo = info;

    public void OnAttacked()
    {
        if (mMesh.Missing())
            return;

        mfDamageStateEndTime = Time.Now + DamageSeconds;
        mMesh.Materials = mMatDamageState;
    }

    public void Dead()
    {
        if (NetInfo is not null && LocalData.Instance.ClanBuilding.GetBrokenModelPath(NetInfo.Data.iFuncID) is { Length: > 0 } ruin)
            Load(ruin);
    }

    /// <summary>Puts another model in the place of the present one.</summary>
    public void Load(string model) => ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(model, Srl));

    protected override void OnFrame()
    {
        if (mMesh.Missing() || mfDamageStateEndTime >= Time.Now)
            return;

        mfDamageStateEndTime = double.MaxValue;
        mMesh.Materials = mMatDefaultState;
    }
}
