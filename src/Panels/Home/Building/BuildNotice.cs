/*
 * Makes the box from the subclass's template and fills it once, in the constructor; it counts as
 * open for as long as its object exists.
 */
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A box with a text about a building, and its picture.</summary>
public abstract class BuildNotice
{
    protected BuildNotice(string template, SceneObject uiRoot, string text, int buildId)
    {
        _SelfTran = UIUtiliy.Make(template, uiRoot);
        _SelfTran.Find<Label>("BuildDesc").Text = text;
        // An id without an item row gives an empty image name.
        _SelfTran.Find<Sprite>("ItemIcon").Image = LocalData.Instance.ItemAll.GetValueOrDefault(buildId)?.sIconPath ?? "";
    }

    public bool IsOpen => _SelfTran.Exists();

    protected SceneObject _SelfTran { get; }

    public void Destory() => _SelfTran.Destroy();
}
