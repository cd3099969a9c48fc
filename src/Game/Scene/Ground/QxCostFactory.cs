using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Makes ways avoid places: each cost cell adds to the cost of the steps onto it.</summary>
[Element("QxCostFactory")]
public sealed class QxCostFactory : Component
{
    /// <summary>How far around obstacles the costs were baked.</summary>
    public int obstacleExtendRange { get; set; } = 10;

    /// <summary>The costs, column by column along z.</summary>
    public int[] _costInfo { get; set; } = [];

    /// <summary>The low corner of the first cell.</summary>
    public Vector3 _start { get; set; }

    public float _cellSize { get; set; } = 0.5f;

    public int _sizeX { get; set; }

    public int _sizeZ { get; set; }

    public int GetCost(Vector3 pos)
    {
        var place = (pos - _start) / _cellSize;
        int x = (int)MathF.Floor(place.X), z = (int)MathF.Floor(place.Z);
        return x < 0 || z < 0 || x >= _sizeX || z >= _sizeZ ? 0 : _costInfo[x * _sizeZ + z];
    }

    public MoveCost CreateCostProvider() => new QxMoveCost(this);

    protected override void OnShown() => PathService.Current.Costs = CreateCostProvider();

    protected override void OnHidden() => PathService.Current.Costs = null;
}
