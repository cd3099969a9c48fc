using CSV;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Shows what flies.</summary>
public sealed class BulletPlayEffectEvt(CSVEvtEffect data) : IBulletEvent
{
    public float CallTime => data.fStartTime;

    public void Call(BulletComponent bullet) => bullet.ShowEffect(data);
}

/// <summary>Shakes the camera of the player who fired.</summary>
public sealed class BulletCameraShakeEvt(CSVEvtCameraShake data) : IBulletEvent
{
    public float CallTime => data.fStartTime;

    public void Call(BulletComponent bullet)
    {
        if (bullet.mnOwnerSrl == SceneUnitContainer.MainPlayer?.Srl)
            Post(CameraMsg.MsgCode.Shake, data);
    }
}

/// <summary>Lets a bullet be heard while it lives.</summary>
public sealed class BulletPlaySoundEvt(CSVEvtSound data) : IBulletEvent
{
    public float CallTime => data.fStartTime;

    public void Call(BulletComponent bullet) => data.Request(bullet, 0);
}

/// <summary>Hits who is within the bullet's area at that moment, whether hit before or not.</summary>
public sealed class BulletAttackCheckEvt(CSVEvtBullet data, float callTime) : IBulletEvent
{
    public float CallTime => callTime;

    public void Call(BulletComponent bullet) =>
        AttackCheck.CheckAll(data.iBulletType, bullet.WholeArea(), bullet, bullet.HitProperty, null);
}

/// <summary>Lets the owner strike the tree or the stone that it works on.</summary>
public sealed class BulletLifeAttackCheckEvt : IBulletEvent
{
    public float CallTime => 0;

    public void Call(BulletComponent bullet) => SceneUnitContainer.GetUnit<CharacterCombat>(bullet.mnOwnerSrl)
        ?.OnLifeSkillAtk(bullet.AtkProperty.inMapSrl, bullet.AtkProperty.skillId, bullet.Data.iBulletID);
}
