using Engine;

namespace Zell.Character;

/// <summary>A tool to gather with, held until its owner moves or turns.</summary>
public sealed class WeaponLifeOverlay(SceneObject go, string path, bool drawObstacle, int quality, WeaponLifeOverlayParam? param)
    : WeaponModel(go, path, drawObstacle, quality)
{
    bool mbNeedRestore;

    public override bool IsAlive => !mbNeedRestore;

    public int GetWeaponStyle() => param?.Raw.iWeaponstyle ?? 0;

    public override void OnOwnerMoved() => mbNeedRestore = true;
}
