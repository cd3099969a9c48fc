using Engine;

namespace Zell.Character;

/// <summary>An effect that belongs to a unit: which one, where it is, and when it is over.</summary>
public interface ICAttachedEffect
{
    /// <summary>The number that the unit gave the effect.</summary>
    int SubResID { get; set; }

    string ResPath { get; }

    /// <summary>Seconds.</summary>
    float Duration { get; }

    bool IsCompleted { get; }

    void OnEffectLoaded(SceneObject? instance);

    void OnDestroy();

    void OnSkillEnd(int skillId, bool bForceCancel);

    void OnSkillChargeStop(int skillId);

    void Show(bool bShow);
}
