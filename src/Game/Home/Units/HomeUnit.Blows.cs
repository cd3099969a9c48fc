using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class HomeUnit
{
    const float ShakeTime = 0.4f;

    /// <summary>Metres to each side.</summary>
    const float ShakeWidth = 0.07f;

    const float ShakeSpeed = 50;

    /// <summary>What a building looks like before it falls.</summary>
    static readonly Color battered = new(0.42f, 0.3f, 0.28f);

    double shakeEnd;

    /// <summary>The building shakes under a blow, and is the darker the less of it is left.</summary>
    public void ShowBlow(float left)
    {
        ShowDamage(left);
        shakeEnd = Time.Now + ShakeTime;
    }

    /// <param name="left">The part of its hit points that the building still has.</param>
    public void ShowDamage(float left)
    {
        var tint = Color.Lerp(battered, Color.White, left);
        foreach (var renderer in mLoadedGo?.GetAllBelow<MeshRenderer>() ?? [])
            renderer.Tint = tint;
    }

    void UpdateShake()
    {
        if (shakeEnd == 0 || mLoadedGo.Missing())
            return;

        var left = (float)(shakeEnd - Time.Now);
        if (left <= 0)
            shakeEnd = 0;
        var way = MathF.Sin(left * ShakeSpeed) * MathF.Max(left, 0) / ShakeTime * ShakeWidth;
        mLoadedGo!.Transform.LocalPosition = new Vector3(way, 0, way);
    }
}
