using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class DrawingCellInfoCtrl
{
    const float FillPerSecond = 1.1f;

    /// <summary>By what part the hands get quicker from one piece to the next of the same, and how many times as quick at most.</summary>
    const float Practice = 0.5f, Deftest = 3;

    /// <summary>Seconds after a click that counted in which more are one with it, as those of a double click are.</summary>
    const double Burst = 0.5;

    /// <summary>The same from each click to the next for what one hardly wants twice.</summary>
    const double LongBurst = 0.7;

    readonly Sprite _StudyPrograssFill;
    SceneObject? go_make_effect;
    float _StudyPrograssDetla;

    /// <summary>How many the next click makes.</summary>
    int amount = 1;

    /// <summary>They change that number; null where one makes one at a time.</summary>
    Counter? fewer, more;

    /// <summary>How many more of the same the player has clicked for while the bar ran.</summary>
    int ordered;

    /// <summary>How many of the same have been made without a pause.</summary>
    int inRow;

    /// <summary>The blueprint for which the player makes a part; 0 for none.</summary>
    int whole;

    /// <summary>The last press on the button or the bar. The player goes on making until it is over.</summary>
    PointerTouch? hold;

    /// <summary>Something has been made because of that press.</summary>
    bool hasHeld;

    /// <summary>When the press began with which later ones are compared.</summary>
    double burstSince = double.NegativeInfinity;

    /// <summary>This press is one with an earlier one.</summary>
    bool isRepeated;

    /// <summary>What was in hand when the button was pressed.</summary>
    HomeEditUtil? target;

    /// <summary>The bar is running.</summary>
    public bool IsCrafting { get; private set; }

    /// <summary>The player has ordered more than he has yet.</summary>
    public bool IsBusy => IsCrafting || (ordered > 0 && NetworkManager.Instance.Awaits<ProtoMakeItemResponse>());

    bool IsHeld => hold is { IsOver: false };

    /// <summary>The press may still become a click. It would be lost if the button and the bar changed places under it.</summary>
    bool IsClicking => hold is { IsOver: false, IsLong: false };

    /// <summary>This click is only the end of a long press.</summary>
    bool HasLetGo => hasHeld && hold == Pointer.Current.CurrentTouch;

    /// <summary>Of what lies on stacks one makes several, and every click but those of a burst orders one.</summary>
    bool IsMadeInNumbers => Tables.ItemAll.GetValueOrDefault(Blueprint?.iItemID ?? 0) is { } item && StackRule.Most(item) > 1;

    float Pace => FillPerSecond * MathF.Min(Deftest, 1 + Practice * inRow);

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
        fewer?.OnUpdate();
        more?.OnUpdate();
        if (!IsCrafting)
            return;

        _StudyPrograssDetla += Time.Delta;
        _StudyPrograssFill.Fill = Pace * _StudyPrograssDetla;
        var isSameTarget = target == InHand;
        if (isSameTarget && (IsClicking || Pace * _StudyPrograssDetla < 1))
            return;

        IsCrafting = false;
        ShowButtons();
        if (isSameTarget)
            Finish();
    }

    /// <summary>The button is as grey as the one over the building in hand, or when there is none.</summary>
    public void ShowWhetherItFits() =>
        _CraftBtn.Get<Sprite>()!.SetGrey(lacking.Count > 0 || InHand is not HomeCreateUtil { Misfit: Misfit.None });

    /// <summary>The last one is made: begins with the next that the player has clicked for, or goes on while he holds the button.</summary>
    public void MakeNext()
    {
        if (IsCrafting || (ordered == 0 && !IsHeld))
            return;

        hasHeld |= ordered == 0 || IsClicking;
        ordered = Math.Max(0, ordered - (IsClicking ? 0 : 1));
        inRow++;
        Make();
    }

    /// <summary>The player wants something else, as soon as he has made all that he has ordered.</summary>
    public void Hurry()
    {
        inRow = (int)(Deftest / Practice);
        hold = null;
        ShowButtons();
    }

    /// <summary>
    /// Whoever closes the blueprints still gets all that he has ordered, as far as his materials go. He hears of it once the server has made the first.
    /// </summary>
    public void FinishOrder()
    {
        var count = Math.Min(ordered + (IsCrafting && !IsHeld ? 1 : 0), MostOf(needs));
        IsCrafting = false;
        EndOrder();
        if (count < 1 || Blueprint is not { } row)
            return;

        var news = new AnswerCallback(() => ShowTip("txt_drawing_finished", LocalData.Instance.ItemName(row.iItemID), count));
        NetworkManager.Instance.Ask<ProtoMakeItemResponse>(news, server =>
        {
            for (var i = 0; i < count; i++)
                server.ProtoMakeItemRequest(new() { drawingId = row.iDrawingID });
        });
    }

    /// <summary>The blueprint to which the player goes back, now that he has made what it lacked; 0 for none.</summary>
    public int TakeWhole()
    {
        var wanted = IsCrafting ? 0 : whole;
        whole = IsCrafting ? whole : 0;
        return wanted;
    }

    /// <summary>The next click makes so many, as far as the materials go.</summary>
    public void Want(int count)
    {
        amount = count;
        RefreshInfo();
    }

    /// <summary>Shows the blueprint of a material that is lacking, if it is made by hand, ready for as many as are lacking.</summary>
    bool TurnToPart(int index)
    {
        if (IsCrafting || index >= needs.Count || !CanMake(needs[index].Id))
            return false;

        var part = lacking.Find(need => need.Id == needs[index].Id);
        var from = _DrawingId;
        if (mPanelType == EFuncType.HomeBuildPanel)
        {
            Post(UIMsg.MsgCode.OnOpenDrawing);
            Post(UIMsg.MsgCode.FocusDrawing, Tables.Item2Drawing[part.Id].iDrawingID, part.Count);
            return true;
        }

        Post(UIMsg.MsgCode.FocusDrawing, Tables.Item2Drawing[part.Id].iDrawingID);
        Want(part.Count);
        whole = from;
        return true;
    }

    /// <summary>A player who could make a larger bag at once makes that first, and comes back to what he wanted.</summary>
    void TellNoRoom(CSVDrawing made)
    {
        if (Tables.HomeBuildModel.ContainsKey(made.iItemID))
        {
            Note(Say("txt_bag_full_for_building"));
        }
        else if (LargerBag.FindReady(Player!) is { } bag)
        {
            ShowTip("txt_bag_first");
            Post(UIMsg.MsgCode.FocusDrawing, bag.iDrawingID);
            whole = made.iDrawingID;
        }
        else
        {
            Note(LargerBag.Remedy);
        }
    }

    void EndOrder()
    {
        ordered = 0;
        inRow = 0;
        hold = null;
    }

    void BindMakingMany()
    {
        _SelfTrans.Bind("PrograssBar", OrderOneMore).Get<Button>()!.Pressed = OnPressed;
        _CraftBtn.Get<Button>()!.Pressed = OnPressed;
        _CraftBtn.Get<Button>()!.LongPressed = OnCraftBtnHeld;
        fewer = new Counter(_SelfTrans, "Fewer", () => Want(amount - 1));
        more = new Counter(_SelfTrans, "More", () => Want(amount + 1));
    }

    /// <summary>How many pieces the player's materials allow.</summary>
    static int MostOf(List<(int Id, int Count)> cost) =>
        cost.Count == 0 ? 1 : cost.Min(static need => NetData.Instance.GetStockCount(need.Id) / Math.Max(1, need.Count));

    void ShowAmount()
    {
        var most = IsMadeInNumbers && _CraftBtn.ActiveSelf ? MostOf(needs) : 1;
        fewer?.Show(most > 1 && amount > 1);
        more?.Show(amount < most);
        _CraftBtn.Find<Label>("CraftLabel").Text = amount > 1 ? Say("txt_drawing_make_many", amount) : Say("txt_DrawingPanel_CraftBtnLab");
    }

    void ShowOrder()
    {
        ShowAmount();
        _CraftBtn.Get<Button>()!.CountsEveryClick = IsMadeInNumbers;
        _StudyPrograssFill.Object.Parent!.Get<Button>()!.CountsEveryClick = IsMadeInNumbers;
        _PrograssLabel.Text = ordered > 0 ? Say("txt_drawing_ordered", ordered)
            : !IsHeld ? "txt_drawing_hold" : "txt_DrawingPanel_PrograssBarLab";
    }

    void OrderOneMore()
    {
        if (HasLetGo || isRepeated)
            return;

        ordered++;
        ShowButtons();
    }

    void OnPressed(bool down)
    {
        if (!down)
            return;

        isRepeated = Time.Real - burstSince < (IsMadeInNumbers ? Burst : LongBurst);
        if (!isRepeated || !IsMadeInNumbers)
            burstSince = Time.Real;
        hold = Pointer.Current.CurrentTouch;
        hasHeld = false;
    }

    void OnCraftBtnHeld(bool begins)
    {
        if (!begins || !IsHeld)
            return;

        hasHeld = true;
        Make();
    }

    /// <summary>What was ordered before a refusal no longer counts; before an answer that is still under way it does.</summary>
    void OnCraftBtnClick()
    {
        if (HasLetGo || isRepeated)
            return;

        if (!NetworkManager.Instance.Awaits<ProtoMakeItemResponse>())
            EndOrder();
        ordered += amount - 1;
        amount = 1;
        Make();
    }

    /// <summary>Begins with one. What can't be made isn't ordered any more.</summary>
    void Make()
    {
        if (IsCrafting)
            return;
        if (_DrawingId < 1 || !_IsStudied || !MayCraft())
        {
            EndOrder();
            return;
        }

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
        if (isBuilding && HomeSceneContainer.EditUtils?.CheckBuildCondition() != true && lacking.Count == 0)
            return false;

        if (isBuilding && (lacking.Count > 0 || InHand is not HomeCreateUtil { EditUnitMode: HomeUnit.ValidHot }))
            HomePlacingMenu.Refuse();
        else if (lacking.Count > 0)
            Note(Stores.TellLacking(lacking));
        else if (!isBuilding && Blueprint is { } made && Player?.CanMake(made.iItemID, needs) == false
            && (LargerBag.FindReady(Player) is not null || !Player.LeavesScraps(made.iItemID, needs)))
            TellNoRoom(made);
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
                HomePlacingMenu.Refuse();
            return;
        }

        if (Blueprint is null)
        {
            MyLog.LogError($"drawingController中学习图纸时出现不存在的图纸id={_DrawingId}");
            return;
        }

        var request = new ProtoMakeItemRequest { drawingId = _DrawingId };
        NetworkManager.Instance.Ask<ProtoMakeItemResponse>(
            MakeItemCallBack.For(_DrawingId, NotePlace, isCarried: true), server => server.ProtoMakeItemRequest(request));
    }
}
