using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class DrawingCellInfoCtrl
{
    const float FillPerSecond = 1.1f;

    readonly Sprite _StudyPrograssFill;
    SceneObject? go_make_effect;
    float _StudyPrograssDetla;

    /// <summary>How many more of the same the player has clicked for while the bar ran.</summary>
    int ordered;

    /// <summary>What was in hand when the button was pressed.</summary>
    HomeEditUtil? target;

    /// <summary>The bar is running.</summary>
    public bool IsCrafting { get; private set; }

    static HomeEditUtil? InHand => HomeSceneContainer.EditUtils?.CurFocus;

    /// <summary>Notes rise from the figures, so that the materials stay in sight.</summary>
    Vector3 NotePlace => _StudyBtn.Transform.Position with { Y = _Attack.Transform.Position.Y };

    /// <summary>Lets the materials fly together.</summary>
    public void PlayTween() => Array.ForEach(_StuffArray, slot => slot.PlayTween(_ItemIcon.Transform.Position));

    /// <summary>
    /// Fills the bar, and asks the server when it is full. A building then comes where the player has moved it meanwhile; it doesn't when
    /// he has turned to something else.
    /// </summary>
    public void DisplayCraftPrograss()
    {
        if (!IsCrafting)
            return;

        _StudyPrograssDetla += Time.Delta;
        _StudyPrograssFill.Fill = FillPerSecond * _StudyPrograssDetla;
        var isSameTarget = target == InHand;
        if (isSameTarget && FillPerSecond * _StudyPrograssDetla < 1)
            return;

        IsCrafting = false;
        ShowButtons();
        if (isSameTarget)
            Finish();
    }

    /// <summary>The last one is made: begins with the next that the player has clicked for.</summary>
    public void MakeNext()
    {
        if (IsCrafting || ordered == 0)
            return;

        ordered--;
        Make();
        if (!IsCrafting)
            ordered = 0;
    }

    /// <summary>The player wants something else: what is being made is the last one.</summary>
    public void ForgetOrder()
    {
        ordered = 0;
        ShowButtons();
    }

    void OrderOneMore()
    {
        ordered++;
        ShowButtons();
    }

    /// <summary>What was ordered before a refusal no longer counts; before an answer that is still under way it does.</summary>
    void OnCraftBtnClick()
    {
        if (!NetworkManager.Instance.Awaits<ProtoMakeItemResponse>())
            ordered = 0;
        Make();
    }

    void Make()
    {
        if (_DrawingId < 1 || IsCrafting || !_IsStudied || !MayCraft())
            return;

        IsCrafting = true;
        _StudyPrograssDetla = 0;
        target = InHand;
        _StudyPrograssFill.Fill = 0;
        ShowButtons();
        Post(UIMsg.MsgCode.BeginCraft);
    }

    /// <summary>Tells the player why not.</summary>
    bool MayCraft()
    {
        RefreshInfo();
        var isBuilding = mPanelType == EFuncType.HomeBuildPanel;
        if (isBuilding && lacking.Count == 0 && HomeSceneContainer.EditUtils?.CheckBuildCondition() != true)
            return false;

        if (lacking.Count > 0)
            Note(Say("txt_drawingStuff_not_enough", Tables.ListItems(lacking)));
        else if (isBuilding && InHand is not HomeCreateUtil { EditUnitMode: HomeUnit.ValidHot })
            ShowTip("txt_home_not_build");
        else if (!isBuilding && Blueprint is { } made && Player?.CanMake(made.iItemID, needs) == false)
            Note(Tables.HomeBuildModel.ContainsKey(made.iItemID) ? Say("txt_bag_full_for_building") : LargerBag.Remedy);
        else if (Blueprint is { } row
            && NetData.Instance.MyHomeData?.IsMaxBuildAmount(Tables.HomeBuildModel.GetValueOrDefault(row.iItemID)) == true)
            ShowTip("txt_max_build_amount");
        else
            return true;
        return false;
    }

    void Finish()
    {
        go_make_effect ??= UIUtiliy.Make(PathDef.UIEffectGroup.E_UI_make_01, _SelfTrans);
        go_make_effect.Transform.Position = _CraftBtn.Transform.Position;
        go_make_effect.SetActive(false);
        go_make_effect.SetActive(true);
        if (mPanelType == EFuncType.HomeBuildPanel)
        {
            if (InHand is { EditUnitMode: HomeUnit.ValidHot })
                HomeSceneContainer.EditUtils?.ConfirmFocusPos(NotePlace);
            else
                ShowTip("txt_home_not_build");
            return;
        }

        if (Blueprint is null)
        {
            MyLog.LogError($"drawingController中学习图纸时出现不存在的图纸id={_DrawingId}");
            return;
        }

        var request = new ProtoMakeItemRequest { drawingId = _DrawingId };
        NetworkManager.Instance.Ask<ProtoMakeItemResponse>(
            MakeItemCallBack.For(_DrawingId, NotePlace), server => server.ProtoMakeItemRequest(request));
    }
}
