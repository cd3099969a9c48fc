/*
 * Posts the row as a shake message once the main player is in range; until then Call leaves
 * Invoked false, so a later try can still fire.
 */
using CSV;
using Engine;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Shakes the camera, as soon as the caster is near enough to the player.</summary>
public sealed class SkillCameraShakeEvt(CSVEvtCameraShake data, CharacterCombat owner) : SkillBaseEvt
{
    const float Everywhere = 0.01f;

    public CSVEvtCameraShake Data => data;

    public override float CallTime => data.fStartTime;

    public override void Call(SKillRuntime? caller)
    {
        // A range of 0.01 or less skips the distance check but still needs a main player.
        if (owner.Exists() && SceneUnitContainer.MainPlayer is { } player
            && (data.fActiveRange <= Everywhere || owner.Position.HorizonDistance(player.Position) <= data.fActiveRange))
            base.Call(caller);
    }

    protected override void Fire(SKillRuntime? caller) => Post(CameraMsg.MsgCode.Shake, data);
}
