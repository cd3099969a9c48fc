using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One blueprint in the list: whether it is open to the player, learnt, and could be made.</summary>
public sealed class DrawingCellCtrl
{
    /// <summary>How much is seen of what comes at a later level, and of what he only lacks the material for.</summary>
    const float Faded = 0.3f, Lacking = 0.55f;

    readonly Sprite _ItemIcon;
    readonly SceneObject _StudySign;
    readonly SceneObject _NewSign;
    readonly Label _ItemName;
    readonly SceneObject _SelectBg;
    readonly Label _IconTap;
    readonly SceneObject go_img_lock;
    readonly Label points;
    bool _IsStudy;

    public DrawingCellCtrl(SceneObject cell)
    {
        Tran = cell;
        _ItemIcon = cell.Find<Sprite>("itemIcon");
        _StudySign = cell.Find<Sprite>("studySign").Object;
        _NewSign = cell.Find<Sprite>("newSign").Object;
        _ItemName = cell.Find<Label>("itemName");
        _SelectBg = cell.Find<Sprite>("SelectBg").Object;
        _IconTap = cell.Find<Label>("sort/Label");
        go_img_lock = cell.Find<Sprite>("Lock").Object;
        points = cell.Find<Label>("studySign/Points");
        cell.Find<Button>("").Clicked = () =>
        {
            if (DrawingID > 0)
                Post(UIMsg.MsgCode.SelectDrawingItem, new UIDrawItemData(DrawingID, _IsStudy));
        };
    }

    public int DrawingID { get; private set; }

    public SceneObject Tran { get; }

    /// <summary>The cell takes the blueprint's id as its name, by which the guide finds it.</summary>
    public void UpdateItem(NetDrawingData record, int selectedId)
    {
        var row = record.Draw!;
        var player = NetData.Instance.MainPlayerData;
        var isOpen = player?.Level >= row.iStudyRoleLevel;
        DrawingID = record.DrawingId;
        _IsStudy = record.IsStudy;
        Tran.Name = DrawingID.ToString(CultureInfo.InvariantCulture);
        Tran.SetActive(true);
        _ItemName.Text = row.sDrawingName;
        _ItemIcon.Image = row.sIcon;
        _ItemIcon.Alpha = !isOpen ? Faded : player?.Drawing?.CheckDrawingCanMake(DrawingID) == true ? 1 : Lacking;
        _IconTap.Text = row.sIconTip;
        _IconTap.Object.Parent!.SetActive(row.sIconTip != "");
        go_img_lock.SetActive(!isOpen);
        _StudySign.SetActive(isOpen && !_IsStudy);
        points.Plain = row.iStudyNeedPoint.ToString(CultureInfo.InvariantCulture);
        _NewSign.SetActive(record.IsNew && !(isOpen && _IsStudy));
        ClickItemEffect(selectedId == DrawingID);
    }

    public void ClickItemEffect(bool isSelected) => _SelectBg.SetActive(isSelected && DrawingID > 0);

    public void ClearItem()
    {
        DrawingID = 0;
        Tran.Name = "";
        Tran.SetActive(false);
    }
}
