using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens and shuts the diary's book and turns its pages, each in a fixed real time.</summary>
public sealed class DiaryPageTurningEffectPlayCtrl
{
    const double pageEffectTime = 0.334;
    const double openEffectTime = 0.533;
    const double closeEffectTime = 0.66;

    /// <summary>Seconds after which the opening book has reached its page.</summary>
    const double TurnPageOpenDealy = 0.2;

    readonly Effect mOpenEffect;
    readonly Effect mCloseEffect;
    readonly Effect mTurnLeftEffect;
    readonly Effect mTurnRightEffect;
    readonly Tween TurnPageAtOpen;
    bool startDealy;

    public DiaryPageTurningEffectPlayCtrl(SceneObject parent)
    {
        mOpenEffect = new Effect(PathDef.UIEffectGroup.E_UI_shu_kai_01, parent, openEffectTime);
        mCloseEffect = new Effect(PathDef.UIEffectGroup.E_UI_shu_guan_01, parent, closeEffectTime);
        mTurnLeftEffect = new Effect(PathDef.UIEffectGroup.E_UI_shu_danye_01, parent, pageEffectTime);
        mTurnRightEffect = new Effect(PathDef.UIEffectGroup.E_UI_shu_danye_02, parent, pageEffectTime);
        TurnPageAtOpen = mOpenEffect.Root.Find<TweenScale>("shu/shu_daiye01");
    }

    public delegate void FinishDelegate();

    /// <summary>Runs once, when the next effect ends.</summary>
    public FinishDelegate? mFinishiDelegate { get; set; }

    /// <summary>Runs once, when the opening book has reached its page.</summary>
    public FinishDelegate? mFadeInDelegate { get; set; }

    public void PlayOpenEffect()
    {
        startDealy = true;
        mOpenEffect.Play();
        TurnPageAtOpen.Enabled = false;
    }

    public void PlayCloseEffect() => mCloseEffect.Play();

    public void PlayEffect(bool isTurnLeft) => (isTurnLeft ? mTurnLeftEffect : mTurnRightEffect).Play();

    public void OnUpdate()
    {
        Watch(mTurnLeftEffect);
        Watch(mTurnRightEffect);
        Watch(mOpenEffect);
        if (startDealy && mOpenEffect.Age is not < TurnPageOpenDealy)
        {
            var fadeIn = mFadeInDelegate;
            mFadeInDelegate = null;
            startDealy = false;
            TurnPageAtOpen.PlayForward();
            fadeIn?.Invoke();
        }

        Watch(mCloseEffect);
    }

    void Watch(Effect effect)
    {
        if (!effect.TryEnd())
            return;

        var finish = mFinishiDelegate;
        mFinishiDelegate = null;
        finish?.Invoke();
    }

    sealed class Effect
    {
        readonly double length;
        double? start;

        public Effect(string path, SceneObject parent, double length)
        {
            this.length = length;
            Root = UIUtiliy.Make(path, parent);
            Root.SetActive(false);
        }

        public SceneObject Root { get; }

        /// <summary>Null while it doesn't run.</summary>
        public double? Age => Time.Real - start;

        public void Play()
        {
            start = Time.Real;
            Root.SetActive(true);
            foreach (var tween in Root.GetAllBelow<Tween>())
            {
                tween.ResetToBeginning();
                tween.PlayForward();
            }
        }

        public bool TryEnd()
        {
            if (Age is not { } age || age < length)
                return false;

            start = null;
            Root.OrNull()?.SetActive(false);
            return true;
        }
    }
}
