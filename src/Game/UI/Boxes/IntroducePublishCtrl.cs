/*
 * Fills a box with a title and a scrolling text, and destroys it on a click. One constructor wires
 * up an existing instance and leaves Show to the caller; the other makes the instance below a
 * parent and shows the text at once.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A box that explains something. A click beside it puts it away.</summary>
public sealed class IntroducePublishCtrl
{
    readonly SceneObject mRoot;
    readonly Label Title;
    readonly Label Introduct;

    public IntroducePublishCtrl(SceneObject root)
    {
        mRoot = root;
        Title = root.Find<Label>("Publish/Title");
        Introduct = root.Find<Label>("Publish/ScrollView/Table/Label");
        Introduct.HasMarkup = true;
        root.Find<Button>("Mask").Clicked = CloseClick;
        root.Find<Button>("Publish/BtnClose").Clicked = CloseClick;
    }

    /// <summary>Opens one over a panel.</summary>
    public IntroducePublishCtrl(SceneObject parent, PublishDescData text) : this(UIUtiliy.Make(PathDef.Clans.IntroducePublish, parent)) =>
        Show(text.Title, text.Desc);

    public void Show(string title, string introduct)
    {
        Title.Text = title;
        // The text may hold a backslash followed by an n as two characters, which become one real
        // line break.
        Introduct.Text = LocalData.Instance.LanguageParseData.GetStringFromNowLanguage(introduct)
            .Replace("\\n", "\n", StringComparison.Ordinal);
        // Comes after the new text, whose height the table's layout depends on, and before the
        // scroll view returns to its start.
        mRoot.Find<Table>("Publish/ScrollView/Table").Reposition();
        mRoot.Find<ScrollView>("Publish/ScrollView").ResetPosition();
    }

    public void CloseClick() => mRoot.Destroy();
}
