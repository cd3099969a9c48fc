using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>What a character holds: its weapon, or for a while another one or a tool in its place.</summary>
public sealed class WeaponEquipment(bool drawObstacle)
{
    WeaponModel? mNormal;
    WeaponModel? mEvtCreated;
    bool mbShow = true;

    public bool DrawObstacle { get; set; } = drawObstacle;

    /// <summary>The weapon whose model is held; null for none.</summary>
    public WeaponInfo? WeaponData { get; private set; }

    public WeaponModel? CurModel => mEvtCreated ?? mNormal;

    /// <summary>What is held in place of the weapon.</summary>
    public WeaponModel? EvtModel => mEvtCreated;

    /// <param name="go">The model.</param>
    /// <param name="path">Its path.</param>
    /// <param name="quality">0 for the plain looks.</param>
    /// <param name="param">What the model was asked for with; it decides what it is.</param>
    public void OnWeaponLoaded(SceneObject go, string path, int quality, object? param)
    {
        switch (param)
        {
            case WeaponInfo weapon:
                mNormal?.DestroySelf();
                mNormal = new WeaponModel(go, path, DrawObstacle, quality);
                WeaponData = weapon;
                mNormal.Show(mbShow && mEvtCreated is not { IsAlive: true });
                break;
            case WeaponLifeOverlayParam tool:
                HoldForNow(new WeaponLifeOverlay(go, path, DrawObstacle, quality, tool));
                break;
            case SkillWeaponChangeEvt.WeaponChangeEvtData change:
                HoldForNow(new WeaponSkill(go, path, false, quality, change));
                break;
        }
    }

    public void Refresh(int quality)
    {
        mNormal?.Refresh(quality);
        mEvtCreated?.Refresh(quality);
    }

    public void Show(bool bShow)
    {
        mbShow = bShow;
        mNormal?.Show(bShow);
        mEvtCreated?.Show(bShow);
    }

    public void RestoreNormal()
    {
        mEvtCreated?.DestroySelf();
        mEvtCreated = null;
        mNormal?.Show(mbShow);
    }

    public void OnOwnerMoved()
    {
        mNormal?.OnOwnerMoved();
        mEvtCreated?.OnOwnerMoved();
    }

    public void OnUpdate()
    {
        if (mEvtCreated is { IsAlive: false })
            RestoreNormal();
    }

    public void Attach(int attachType, bool bAttach) => mNormal?.Attach(bAttach);

    public void Disarm()
    {
        mNormal?.DestroySelf();
        mEvtCreated?.DestroySelf();
        mNormal = mEvtCreated = null;
        WeaponData = null;
    }

    void HoldForNow(WeaponModel model)
    {
        mEvtCreated?.DestroySelf();
        mEvtCreated = model;
        mNormal?.Show(false);
    }
}
