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
        myRoot.Find<Button>("Mask").Clicked = () => skip.Object.SetActive(true);
    }

    public bool IsCompelte { get; private set; }

    public void OnUpdate()
    {
        if (!IsCompelte && mAnim is not { Factor: < End })
            Complete();
    }

    void Complete()
    {
        IsCompelte = true;
        NetData.Instance.GuideInfo?.OnUIDescAnim();
    }
}
