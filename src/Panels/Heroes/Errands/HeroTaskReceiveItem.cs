using CSV;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>An errand to choose, with the energy that it costs.</summary>
public sealed class HeroTaskReceiveItem
{
    readonly SceneObject trans_root;

    public HeroTaskReceiveItem(SceneObject parent, CSVHeroTask task)
    {
        CurTaskId = task.iID;
        trans_root = UIUtiliy.Make(PathDef.Hero.HeroTaskReceiveItem, parent);
        trans_root.Find<Sprite>("icon/tex").Image = task.sIconPath;
        trans_root.Find<Label>("name/label").Text = task.sTaskName;
        trans_root.Find<Label>("ConsumeBg/Consume").Text = HeroTexts.Number(task.ienergyCost);
        trans_root.Find<Button>("btn").Clicked = () => Post(UIMsg.MsgCode.OnClickHeroTaskReceiveItem, CurTaskId);
    }

    public int CurTaskId { get; }

    public void SetSelect(bool select) => trans_root.Find("highlight")!.SetActive(select);
}
