using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Plays over the whole screen until the tween of its outermost object has ended, or the player skips it.</summary>
public sealed class NGuideUIAnim : NGuideUIPrefab
{
    const float End = 0.99f;

    readonly double start = Time.Real;

    readonly Tween? mAnim;

    /// <summary>Seconds in which a click or a key was still meant for what the player was doing.</summary>
    readonly double reaction;

    public NGuideUIAnim(SceneObject uiroot, string path, double reaction) : base(uiroot, path)
    {
        this.reaction = reaction;
        if (myRoot is null)
            return;

        mAnim = myRoot.Get<Tween>();
        var skip = myRoot.Find<Button>("Mask/Skip");
        skip.Clicked = Complete;
        myRoot.Find<Button>("Mask").Clicked = () => Offer(skip);
    }

    public bool IsCompelte { get; private set; }

    public void OnUpdate()
    {
        if (!IsCompelte && mAnim is not { Factor: < End })
            Complete();
    }

    /// <summary>Whoever has no time presses the same key once more.</summary>
    void Offer(Button skip)
    {
        if (Time.Real - start < reaction)
            return;

        if (skip.Object.ActiveSelf && Pointer.Current.CurrentClick is { Place: null })
            Complete();
        skip.Object.SetActive(true);
    }

    void Complete()
    {
        IsCompelte = true;
        NetData.Instance.GuideInfo?.OnUIDescAnim();
    }
}
