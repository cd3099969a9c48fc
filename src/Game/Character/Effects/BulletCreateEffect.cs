/*
 * Shows one effect on a bullet: the loaded instance is linked to the bullet's object and given
 * back in OnDestroy. Only its duration ends it, as the calls about skills and visibility do
 * nothing here.
 */
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.Character;

/// <summary>An effect that flies with a bullet.</summary>
public sealed class BulletCreateEffect(CSVEvtEffect data, Component bullet) : ICAttachedEffect
{
    double mfStartTime = double.MaxValue;
    SceneObject? mGo;

    public int SubResID { get; set; }

    public string ResPath => data.sResPath;

    public float Duration => data.fDuration;

    public bool IsCompleted => Time.Now - mfStartTime >= Duration;

    public void OnEffectLoaded(SceneObject? instance)
    {
        mGo = instance;
        // The clock starts even when no instance came, so a failed load also completes after its
        // duration.
        mfStartTime = Time.Now;
        if (mGo.Missing())
            return;

        mGo.Name = "BulletEffect";
        if (data.iAttachToBone > 0)
            MyLog.LogWarning($"EvtEffect表 id: {data.iEffectID} 中子弹企图使用了绑定骨骼");
        else
            Tools.LinkToParent(mGo, bullet.Object);
    }

    /// <summary>Makes an effect that is over ready for the bullet's next life.</summary>
    public void Renew(CSVEvtEffect row)
    {
        data = row;
        // Until the next load the elapsed time is hugely negative, so the effect can't count as
        // completed.
        mfStartTime = double.MaxValue;
    }

    public void OnDestroy()
    {
        ResourceManager.Instance.RecycleEffect(mGo);
        mGo = null;
    }

    public void OnSkillEnd(int skillId, bool bForceCancel)
    {
    }

    public void OnSkillChargeStop(int skillId)
    {
    }

    public void Show(bool bShow)
    {
    }
}
