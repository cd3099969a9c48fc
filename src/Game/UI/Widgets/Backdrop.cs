using Engine;

namespace Zell.UI;

/// <summary>Puts a piece of the valley behind an interface as soon as the game's files are there, and draws the curtain back.</summary>
[Element("Backdrop")]
public sealed class Backdrop : Component
{
    const float CurtainTime = 0.9f;

    bool isThere;

    /// <summary>The path of the view.</summary>
    public string View { get; set; } = "";

    /// <summary>What is seen until then.</summary>
    public SceneObject? Curtain { get; set; }

    protected override void OnFrame()
    {
        if (isThere || NetFileMgr.CurState != NetFileMgrState.Successed)
            return;

        isThere = true;
        if (World.Current.Get<AssetLibrary>().Find<Template>(View) is not { } view)
            return;

        view.Instantiate();
        Curtain?.GetOrAdd<TweenAlpha>().PlayTo(0, CurtainTime);
    }
}
