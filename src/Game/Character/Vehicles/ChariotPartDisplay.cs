using System.Globalization;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>What is seen of a mounted part: its model on its slot or, of wheels, a copy on every marker of the slot.</summary>
public sealed class ChariotPartDisplay : IReference
{
    readonly List<SceneObject> mAllWheelGo = [];

    /// <summary>Null unless the part is mounted.</summary>
    public CSVCarPart? PartData { get; private set; }

    /// <summary>The model of anything but wheels.</summary>
    public SceneObject? mGo { get; private set; }

    /// <summary>In the order of the slot's children, the front ones first.</summary>
    public IReadOnlyList<SceneObject> Wheels => mAllWheelGo;

    /// <summary>Answers the slot's object; null when the part can't be shown.</summary>
    public SceneObject? Init(PartsLoadParam param, SceneObject model, SceneObject? root)
    {
        var row = LocalData.Instance.CarParts.GetValueOrDefault(param.PartId);
        var slot = root?.Find(param.ReqSlot.ToString(CultureInfo.InvariantCulture));
        if (row is null || slot is null)
        {
            MyLog.LogError(row is null ? $"未找到配件 {param.PartId}" : $"未找到当前载具挂点  {param.ReqSlot}");
            ResourceManager.Instance.Recycle(model);
            return null;
        }

        PartData = row;
        if ((EPartType)row.iAccType == EPartType.Wheel)
        {
            MountWheels(model, slot);
            return slot;
        }

        mGo = model;
        Hang(model, slot);
        return slot;
    }

    public void DestroySelf()
    {
        foreach (var wheel in mAllWheelGo)
            wheel.OrNull()?.DestroyNow();
        ResourceManager.Instance.Recycle(mGo);
        Clear();
    }

    public void Clear()
    {
        PartData = null;
        mGo = null;
        mAllWheelGo.Clear();
    }

    static void Hang(SceneObject model, SceneObject place)
    {
        Tools.LinkToParent(model, place);
        model.SetLayers(place.Layer);
        model.SetActive(true);
    }

    void MountWheels(SceneObject model, SceneObject slot)
    {
        foreach (var axle in slot.Children)
        {
            if (axle.GetBelow<WheelPoint>() is not { } marker)
            {
                MyLog.LogError("未挂载 WheelPoint");
                continue;
            }

            mAllWheelGo.Add(Copier.Instantiate(model));
            Hang(mAllWheelGo[^1], marker.Object);
        }

        ResourceManager.Instance.Recycle(model);
    }
}
