using System.Globalization;
using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows one blueprint, or a floor or wall: what it is, what it takes, and the button to learn or to make it.</summary>
public sealed partial class DrawingCellInfoCtrl
{
    const int MostMaterials = 6;

    /// <summary>So many things that a bench makes tell what it is for.</summary>
    const int MostProducts = 2;

    /// <summary>So many materials leave room below them to tell where each comes from, and so many to name the place where all are.</summary>
    const int MostSources = 2, MostFromOnePlace = 4;

    /// <summary>The type of what things are made of.</summary>
    const int Material = 1;

    const float NoteRise = 80;
    const float NotchWidth = 70;

    readonly SceneObject _SelfTrans;
    readonly EFuncType mPanelType;
    readonly Sprite _ItemIcon;
    readonly Label _ItemName;
    readonly Label _ItemDesc;
    readonly Label _Attack;
    readonly Label _AttackSpeed;
    readonly Label parts;
    readonly Label stored;
    readonly SceneObject[] roleMarks;
    readonly SceneObject _CraftBtn;
    readonly SceneObject _StudyBtn;
    readonly Label _StudyPointLabel;
    readonly Label _UnlockRoleTipLabel;
    readonly Label _PrograssLabel;
    readonly SceneObject hint;
    readonly DrawingStuffItemCtrl[] _StuffArray;

    /// <summary>Null where the pane stands still.</summary>
    readonly TweenPosition? tween_position;

    /// <summary>What there isn't enough of, with the counts that lack.</summary>
    readonly List<(int Id, int Count)> lacking = [];
    List<(int Id, int Count)> needs = [];
    Vector3? start_pos;
    bool _IsStudied;
    int _DrawingId;

    public DrawingCellInfoCtrl(SceneObject root, EFuncType mode)
    {
        _SelfTrans = root;
        mPanelType = mode;
        tween_position = mode == EFuncType.HomeBuildPanel ? root.Find<TweenPosition>("") : null;
        _ItemIcon = root.Find<Sprite>("ItemIcon");
        _ItemName = root.Find<Label>("ItemName");
        _ItemDesc = root.Find<Label>("ItemDesc");
        _Attack = root.Find<Label>("Attack");
        _AttackSpeed = root.Find<Label>("AttackSpeed");
        parts = root.Find<Label>("Parts");
        stored = root.Find<Label>("Stored");
        roleMarks = [root.Find<Sprite>("Man").Object, root.Find<Sprite>("Woman").Object, root.Find<Sprite>("Oldman").Object];
        _StudyPointLabel = root.Find<Label>("StudyBtn/StudyPoint");
        _UnlockRoleTipLabel = root.Find<Label>("RoleLevelTip/RoleLevelLabel");
        _StudyPrograssFill = root.Find<Sprite>("PrograssBar/PrograssForce");
        _PrograssLabel = root.Find<Label>("PrograssBar/PrograssLabel");
        hint = root.Find<Label>("Hint").Object;
        _StuffArray = [.. Enumerable.Range(1, MostMaterials)
            .Select(i => new DrawingStuffItemCtrl(root.Find<Button>($"Grid/StuffItem{i}").Object))];
        _CraftBtn = _SelfTrans.Bind("CraftBtn", OnCraftBtnClick);
        _StudyBtn = _SelfTrans.Bind("StudyBtn", OnStudyBtnClick);
        foreach (var (index, slot) in _StuffArray.Index())
            slot.OnClick(() => TurnToPart(index));
        if (mode == EFuncType.DrawingPanel)
            BindMakingMany();
        UpdateInfo(0, false);
    }

    public enum EFuncType
    {
        None,
        DrawingPanel,
        HomeBuildPanel,
    }

    /// <summary>It has slid in beside what it tells of.</summary>
    public bool IsOut { get; private set; }

    /// <summary>There isn't enough of something.</summary>
    public bool IsShort => lacking.Count > 0;

    /// <summary>It has a button by which the player learns the thing.</summary>
    public bool OffersLesson => _StudyBtn.ActiveSelf;

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>Null for a floor or a wall.</summary>
    CSVDrawing? Blueprint => Tables.Drawing.GetValueOrDefault(_DrawingId);

    /// <summary>Lets a note rise from a place on the screen.</summary>
    public static void ShowNote(SceneObject parent, UITipsData note) =>
        UIPopUpMessage.ShowTipMsg(parent, parent.Transform.ToLocal(note.LocalPos), note.Message, true, new Vector3(0, NoteRise, 0));

    /// <summary>Where to find a material: the notes on all of them begin with that.</summary>
    public static string SourceOf(int id) => Tables.ItemAll.GetValueOrDefault(id) is { iItemType: Material } item
        ? Say("txt_drawing_source", item.sItemName, FirstWords(item.sDesc))
        : "";

    /// <summary>The nearest place where there is some of a material, in a few words.</summary>
    public static string PlaceOf(int id) =>
        Tables.ItemAll.GetValueOrDefault(id)?.sDesc is { } note && note.AsSpan().IndexOfAny(",:.") is > 0 and var end ? note[..end] : "";

    /// <summary>A building that has a blueprint of the same id is shown as that, so that it can be learnt.</summary>
    public void UpdateInfo(int id, bool studied)
    {
        if (id != _DrawingId)
        {
            IsCrafting = false;
            amount = 1;
            whole = 0;
            EndOrder();
        }

        _DrawingId = id;
        _IsStudied = studied;

        var row = Blueprint;
        var model = row is null ? Tables.HomeBuildModel.GetValueOrDefault(id) : null;
        var item = model is null ? null : Tables.ItemAll.GetValueOrDefault(id);
        _ItemName.Text = row?.sDrawingName ?? item?.sItemName ?? "";
        var words = row?.sDesc ?? item?.sDesc ?? "";
        _ItemDesc.Text = words + DescribeOwn(row?.iItemID ?? id);

        // The card in the list tells it, too.
        if (_ItemDesc.PrintedSize.Y > _ItemDesc.Height)
            _ItemDesc.Text = words;
        _ItemIcon.Image = row?.sIcon ?? item?.sIconPath ?? "";
        hint.SetActive(row is null && model is null);
        _SelfTrans.Find("Frame")!.SetActive(!hint.ActiveSelf);
        WordProcess(row?.iItemID ?? id);
        parts.Text = DescribeParts(Tables.HomeBuildModel.GetValueOrDefault(row?.iItemID ?? id));
        ShowMaterials(row is null ? HomeRules.ParseItems(model?.sNeedItem ?? "") : [.. row.iListStuffIDs.Zip(row.iListStuffCounts)]);
        for (var i = 0; i < roleMarks.Length; i++)
            roleMarks[i].SetActive(row?.iRoleType == i + 1 && Tables.Equipment.GetValueOrDefault(row.iItemID) is not { iRoleType: 0 });
        ShowButtons();
    }

    /// <summary>Counts the materials anew.</summary>
    public void RefreshInfo()
    {
        if (_DrawingId > 0 && Blueprint is null && !Tables.HomeBuildModel.ContainsKey(_DrawingId))
            MyLog.LogError($"drawingController中的RefreshInfo的图纸id不存在{_DrawingId}");
        else
            UpdateInfo(_DrawingId, _IsStudied);
    }

    /// <summary>Slides the pane in or out.</summary>
    public void PopAndCloseWindow(bool show)
    {
        if (tween_position is not { } slide)
            return;

        if (start_pos is null)
        {
            var way = slide.To - slide.From;
            slide.From = _SelfTrans.Transform.LocalPosition;
            start_pos = slide.From + way;
            RefreshLiuHai();
        }
        IsOut = show;
        if (show)
            slide.PlayForward();
        else
            slide.PlayReverse();
    }

    /// <summary>Keeps the pane away from a notch on its side of the screen.</summary>
    public void RefreshLiuHai()
    {
        if (tween_position is null || start_pos is not { } place)
            return;

        if (IsOut)
            PopAndCloseWindow(false);
        var hasNotch = UIManager.Instance is { IsLiuHai: true, CurDeviceOrientation: not UIManager.LandscapeLeft };
        tween_position.To = place with { X = place.X - (hasNotch ? NotchWidth : 0) };
    }

    static string Say(string key, params object[] values) => TextFormat.Fill(Tables.GetString(key), values);

    static string Decimals(float value) => value.ToString("F2", CultureInfo.InvariantCulture);

    /// <summary>
    /// How many of a building the player has, so that nobody makes a second kiln by mistake, or else what a bench is for; of clothes and bags whether
    /// he has one on, or better clothes. Empty for anything else.
    /// </summary>
    static string DescribeOwn(int itemId)
    {
        if ((Tables.Equipment.ContainsKey(itemId) || Tables.Bagpack.ContainsKey(itemId)) && Player?.Worn.Any(item => item.ItemID == itemId) == true)
            return $"\n[f2b441]{Say("txt_drawing_worn")}[-]";
        if (Tables.Equipment.TryGetValue(itemId, out var clothes) && Player?.GetEquipSlot(clothes.iEquipPos)?.WearingItem is NetEquipment own
            && own.Defense > clothes.iArmor && own.AddMaxHP >= clothes.iHP && own.MoveSpeed >= clothes.fMoveSpeed)
            return $"\n[f2b441]{Say("txt_drawing_worse", Tables.ItemName(own.ItemID))}[-]";
        if (Tables.HomeBuildModel.GetValueOrDefault(itemId) is not { iType: not NetHomeBuild.type_base } model)
            return "";

        var count = NetData.Instance.MyHomeData?.GetUniqueBuildCount(itemId) ?? 0;
        return count == 1 ? $"\n[f2b441]{Say("txt_drawing_stands_one")}[-]"
            : count > 1 ? $"\n[f2b441]{Say("txt_drawing_stands", count)}[-]"
            : model.iFunctionType == NetHomeBuild.functype_production ? $"\n{DescribeProducts(model)}"
            : "";
    }

    static string DescribeProducts(CSVHomeBuildModel bench)
    {
        List<string> products =
            [.. new NetHomeBuildProduction(0, bench, 0, 0).lAllRecipes.Select(static recipe => Tables.ItemName(recipe.Raw.iProductItemID)).Distinct()];
        return Say(products.Count > MostProducts ? "txt_drawing_makes_more" : "txt_drawing_makes", string.Join(", ", products.Take(MostProducts)));
    }

    /// <summary>What something in pieces takes when it stands; empty for anything else.</summary>
    static string DescribeParts(CSVHomeBuildModel? model)
    {
        if (model is not { iFunctionType: NetHomeBuild.Functype_BuildFill }
            || new NetHomeBuildFill(0, model, 0, 0).FillRecipe is not { } recipe)
            return "";

        return Say("txt_drawing_parts", Tables.ListItems(recipe.lNeedItem.Select(id => (id, recipe.GetNeedItemCount(id)))));
    }

    /// <summary>The two lines of figures about what is made.</summary>
    void WordProcess(int itemId)
    {
        var first = "";
        var second = "";
        if (Tables.Equipment.TryGetValue(itemId, out var clothes))
        {
            second = Say("text_DrawingPane_defense", clothes.iArmor);
            if (clothes is { iEquipPos: NetEquipmentSlot.feet, fMoveSpeed: not 0 })
            {
                first = second;
                second = Say("text_DrawingPane_move_speed", Decimals(clothes.fMoveSpeed));
            }
        }
        else if (Tables.Weapon.TryGetValue(itemId, out var weapon))
        {
            first = Say("text_DrawingPane_attack_Power", ItemTip.DamageOf(weapon));
            if (Tables.Skills.TryGetValue(weapon.GetAtkSkillId(Player?.RoleType ?? 0), out var skill))
                second = Say("text_DrawingPane_attack_speed", Decimals(1 / MathF.Max(skill.fCtrlLimitTime, 0.01f)));
        }
        else if (Tables.Bagpack.TryGetValue(itemId, out var bag))
        {
            first = Say("txt_drawing_bag", bag.Raw.iAddGrid);
        }
        else if (Tables.HomeBuildModel.TryGetValue(itemId, out var model))
        {
            first = Say("txt_drawing_comfort", model.iLuxury);
            second = Say(model.iListCondition is [_, ..] floors && !floors.Contains(0) ? "txt_drawing_floor" : "txt_drawing_cells", model.iSize);
        }
        _Attack.Text = first;
        _AttackSpeed.Text = second;
    }

    void ShowMaterials(List<(int Id, int Count)> cost)
    {
        needs = cost;
        amount = Math.Clamp(amount, 1, Math.Max(1, MostOf(cost)));
        lacking.Clear();
        for (var i = 0; i < _StuffArray.Length; i++)
        {
            if (i >= needs.Count)
                _StuffArray[i].ClearInfo();
            else if (!_StuffArray[i].UpdateInfo(needs[i].Id, amount * needs[i].Count))
                lacking.Add((needs[i].Id, needs[i].Count - NetData.Instance.GetStockCount(needs[i].Id)));
        }

        for (var i = 0; i < needs.Count && i < _StuffArray.Length; i++)
            _StuffArray[i].ShowMakeable(CanMake(needs[i].Id));

        _CraftBtn.Get<Sprite>()!.SetGrey(lacking.Count > 0);
        var ready = Stores.ListReady(lacking.Select(static need => need.Id));
        var help = parts.Text != "" ? ""
            : Stores.TellLoaded(lacking.Select(static need => need.Id)) is [_, ..] loaded ? loaded
            : TellOwn() is [_, ..] own ? own
            : ready != "" ? Say("txt_ready", ready)
            : Stores.ListHelpFor(lacking) is [_, ..] inCrates ? Say("txt_stored", inCrates)
            : needs.Count is > MostSources and <= MostFromOnePlace && PlaceOf(lacking) is { } place
                ? Say(place == Tables.MapConfig.GetValueOrDefault(Player?.CurMapId ?? 0)?.sMapName ? "txt_drawing_here" : "txt_drawing_place", place)
            : "";
        stored.Text = help;
        if (help == "" && parts.Text == "" && needs.Count <= MostSources)
            parts.Text = string.Join('\n', lacking.Select(static need => SourceOf(need.Id)));
    }

    /// <summary>Whoever has left a weapon, clothes or a bag in his crates needn't make another one; empty for anything else.</summary>
    string TellOwn() => Blueprint is { iItemID: var thing } && Stores.CountOf(thing) > 0
        && (Tables.Weapon.ContainsKey(thing) || Tables.Equipment.ContainsKey(thing) || Tables.Bagpack.ContainsKey(thing))
            ? Say("txt_stored", Stores.List([thing]))
            : "";

    /// <summary>It is lacking, and made by hand.</summary>
    bool CanMake(int itemId) => lacking.Exists(need => need.Id == itemId) && Player?.KnowsHowToMake(itemId) == true;

    /// <summary>The place that the notes on all of these name; null for none.</summary>
    static string? PlaceOf(List<(int Id, int Count)> materials)
    {
        var sources = materials.ConvertAll(static need => SourceOf(need.Id));
        return sources.Count == 0
            ? null
            : Tables.MapConfig.Values.Select(static map => map.sMapName)
                .FirstOrDefault(name => name != "" && sources.TrueForAll(source => source.Contains(name, StringComparison.Ordinal)));
    }

    static string FirstWords(string note) => note.IndexOf('.') is > 0 and var end ? char.ToLowerInvariant(note[0]) + note[1..end] : note;

    void ShowButtons()
    {
        var row = Blueprint;
        var isLocked = Player?.Level < row?.iStudyRoleLevel;
        var mustStudy = row is not null && !_IsStudied;
        _UnlockRoleTipLabel.Object.Parent!.SetActive(isLocked);
        _UnlockRoleTipLabel.Text = Say("txt_unlock_drawing", row?.iStudyRoleLevel ?? 0);
        _StudyBtn.SetActive(!isLocked && mustStudy);
        _StudyPointLabel.Plain = (row?.iStudyNeedPoint ?? 0).ToString(CultureInfo.InvariantCulture);
        _CraftBtn.SetActive(!isLocked && !mustStudy && !IsCrafting && !hint.ActiveSelf);
        _StudyPrograssFill.Object.Parent!.SetActive(IsCrafting);
        if (mPanelType == EFuncType.DrawingPanel)
            ShowOrder();
    }

    void Note(string text) => Post(UIMsg.MsgCode.DrawingMessage, new UITipsData(text, NotePlace));

    void OnStudyBtnClick()
    {
        if (Blueprint is not { } row || _IsStudied)
            return;

        if (Player?.CurPoint >= row.iStudyNeedPoint)
            NetworkManager.Instance.MapProxy?.ProtoStudyRequest(new() { drawingId = _DrawingId });
        else
            Note(Say("txt_point_not_enough"));
    }
}
