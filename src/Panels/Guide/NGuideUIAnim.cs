using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Plays over the whole screen until the tween of its outermost object has ended, or the player skips it.</summary>
public sealed class NGuideUIAnim : NGuideUIPrefab
{
    const float End = 0.99f;

    readonly Tween? mAnim;

    public NGuideUIAnim(SceneObject uiroot, string path) : base(uiroot, path)
    {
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
