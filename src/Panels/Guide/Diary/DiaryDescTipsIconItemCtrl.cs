using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>An icon in the line that tells how a task is done: a picture by its path, or a mark of the small map by its name.</summary>
public sealed class DiaryDescTipsIconItemCtrl
{
    const float MarkWidth = 49;

    readonly SceneObject myRoot;

    public DiaryDescTipsIconItemCtrl(SceneObject parent, float x, float y, string icon)
    {
        myRoot = UIUtiliy.Make(PathDef.DiaryPanelGroup.DescIconItemPre, parent);
        var mIconSpr = myRoot.Find<Sprite>("");
        var middle = x + (int)mIconSpr.Width / 2;
        myRoot.Transform.LocalPosition = new Vector3(middle, y, 0);
        if (CaptionOf(icon) is { } key)
            myRoot.Find<Label>("Label").Text = LocalData.Instance.GetString(key);
        if (icon.Contains("UI/Texture", StringComparison.Ordinal))
        {
            mIconSpr.Picture = ResourceManager.Instance.UIAsset?.GetSprite(icon);
        }
        else
        {
            mIconSpr.Width = MarkWidth;
            if ((FieldUIController.miniIocnManager ?? MapPanelCtrl.miniMapManager) is { } marks)
                mIconSpr.Picture = marks.GetSpriteFromName(icon);
        }

        mRightBoderPos = new Vector2(middle + (int)mIconSpr.Width / 2 + DiaryDescTipsItemCtrl.offsetX, 0);
    }

    /// <summary>Where the next piece begins.</summary>
    public Vector2 mRightBoderPos { get; }

    public void Bind(Action click)
    {
        var button = myRoot.Find<Button>("");
        button.Sound = Button.UsualSound;
        button.Clicked = click;
    }

    /// <summary>Under the mouse it tells what the thing is. A click leads to it.</summary>
    public void BindThing(int thing, int count = 1, bool isBuilt = false)
    {
        Bind(() => WayToThing.Go(myRoot, thing, count, isBuilt));
        myRoot.Find<Button>("").PointedAt =
            isOver => ItemTip.Show(myRoot, isOver ? LocalData.Instance.ItemAll.GetValueOrDefault(thing) : null);
    }

    /// <summary>The signs of buttons bear the buttons' names.</summary>
    static string? CaptionOf(string icon) => icon switch
    {
        "ditu_beibao" => "txt_BagTitle",
        "ditu_haoyou" => "txt_FriendPanel_Friend_TabLable",
        "ditu_jineng" => "txt_DrawingBtn_Lab",
        "ditu_shangcheng" => "txt_Store_Lab",
        "ditu_shizu" or "zhujiemian_gaifangzi" => "txt_Build_Lab",
        _ => null,
    };
}
