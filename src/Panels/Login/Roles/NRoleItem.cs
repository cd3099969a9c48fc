/*
 * Fills a role card according to the kind of data it gets. ResetContent writes the name and
 * description, then chooses by runtime type: attributes for a resting role or the main player, the
 * price for a locked one, colour grids and an open choice of nation for one that can be created.
 * The sections Create, Attr and Unlock take turns, and SetMode decides which is active. What the
 * player picks is written straight into the NetDisplayInfo in RoleData, so whoever reads that
 * object later gets the choices.
 */
using CSV;
using Engine;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A role with all that is told about it: what it looks like, how it is, or what it takes to get it.</summary>
public sealed partial class NRoleItem : NRoleBase
{
    /// <summary>
    /// Each path starts at the card's root. The constructor writes these texts once; ResetContent
    /// does not touch them again.
    /// </summary>
    static readonly (string Path, string Key)[] Captions =
    [
        ("Bg/nengli/PowerLab", "txt_Power_Lab"), ("Bg/nengli/fence", "txt_fence_Lab"), ("Bg/nengli/life", "txt_life_Lab"),
        ("Bg/nengli/deft", "txt_deft_Lab"), ("Bg/nengli/tolerance", "txt_tolerance_Lab"), ("Bg/nengli/vitalit", "txt_vitality_Lab"),
        ("DescLabel", "txt_desclablel"), ("Create/BodyColorLabel", "txt_body_color"), ("Create/HairColorLabel", "txt_hair_color"),
        ("Unlock/unlockLabel", "txt_Unlock_unlockLabel"), ("Attr/attrLabel", "txt_Attr_attrLabel"),
        ("Attr/attr_xue/Label", "txt_attr_xueLab"),
        ("Attr/attr_tili/Label", "txt_attr_tiliLab"), ("Attr/attr_nao/Label", "txt_attr_nao"), ("Attr/attr_e/Label", "txt_attr_eLab"),
        ("Attr/attr_shui/Label", "txt_attr_shuiLab"), ("Attr/attr_bio/Label", "txt_attr_infect"),
    ];

    readonly ChoiceNationItem _NationCtrl;
    readonly SceneObject _Create;
    readonly SceneObject _Unlock;
    readonly SceneObject _Attr;
    readonly List<ChoiceHaircolorItem> _lHairColors = [];
    readonly List<ChoiceBodycolorItem> _lBodyColors = [];

    public NRoleItem(SceneObject root, int idx, OnClicked? callback) : base(root, idx, callback)
    {
        foreach (var (path, key) in Captions)
            root.Find<Label>(path).Text = LocalData.Instance.GetString(key);
        _NationCtrl = new ChoiceNationItem(root.Find("NationInfo")!, OnCountyChanged);
        _Create = root.Find("Create")!;
        _Unlock = root.Find("Unlock")!;
        _Attr = root.Find("Attr")!;
    }

    public override void ResetContent(PlayerProperty? data)
    {
        base.ResetContent(data);
        myRoot.Find<Label>("DescContent").Text = data?.csvData.sDesc ?? "";
        myRoot.Find<Label>("Bg/NameLabel").Text = data?.csvData.sName ?? "";
        // Null matches no case, so the texts above become empty while the nation and the sections
        // stay as they were.
        switch (data)
        {
            case RestRoleDisplayInfo resting:
                _NationCtrl.SetData(resting.Country, false);
                ShowAttributes(RoleCondition.Of(resting));
                break;
            case LockedRestRoleDisplayInfo locked:
                // The main player's country goes before the role's own, which serves only while
                // there is no player data.
                _NationCtrl.SetData(NetData.Instance.MainPlayerData?.Country ?? locked.Country, false);
                ShowPrice(locked);
                break;
            case NetDisplayInfo creatable:
                _NationCtrl.SetData(creatable.Country, true);
                ShowLooks(creatable);
                break;
            case MainPlayerInfo player:
                _NationCtrl.SetData(player.Country, false);
                ShowAttributes(RoleCondition.Of(player));
                break;
        }
    }

    void SetCreateMode() => SetMode(_Create);

    void SetAttrMode() => SetMode(_Attr);

    void SetUnlockMode() => SetMode(_Unlock);

    void SetMode(SceneObject shown)
    {
        // Goes through all sections, so one call shows the wanted one and hides the others. A
        // further section has to be listed here, or it would stay visible beside them.
        foreach (var mode in (ReadOnlySpan<SceneObject>)[_Create, _Attr, _Unlock])
            mode.SetActive(mode == shown);
    }

    void ShowAttributes(RoleCondition condition)
    {
        SetAttrMode();
        // The name of a value is also the name of its line below Attr: attr_xue with 80 of 100
        // puts "80 / 100" into attr_xue/val.
        foreach (var (name, value, most) in condition.Values)
            _Attr.Find<Label>($"{name}/val").Text = $"{value} / {most}";
    }

    internal void TakeNextHair() =>
        OnHairColorClicked(After(_lHairColors, row => row.iHairColorID == (RoleData as NetDisplayInfo)?.HairId));

    internal void TakeNextSkin() =>
        OnBodyColorClicked(After(_lBodyColors, row => row.iBodyColorID == (RoleData as NetDisplayInfo)?.BodyId));

    /// <summary>
    /// Counts the colours before the chosen one, adds one and wraps round: with five colours and
    /// the last one chosen, (4 + 1) % 5 gives 0, the first. The list must hold at least one colour,
    /// because its count is the divisor.
    /// </summary>
    static T After<T>(IReadOnlyList<ChoicBaseItem<T>> colors, Func<T, bool> isChosen) =>
        colors[(colors.TakeWhile(color => !isChosen(color.Data)).Count() + 1) % colors.Count].Data;

    void ShowLooks(NetDisplayInfo role)
    {
        SetCreateMode();
        Fill("HairColorGrid", _lHairColors, CSVHairColor.DataList, (spot, row) => new ChoiceHaircolorItem(spot, row, OnHairColorClicked));
        // The role knows only the id of its colour, so the mark is set by id here, while a click
        // compares the rows themselves.
        _lHairColors.ForEach(color => color.Select(color.Data.iHairColorID == role.HairId));
        Fill("BodyColorGrid", _lBodyColors, CSVBodyColor.DataList, (spot, row) => new ChoiceBodycolorItem(spot, row, OnBodyColorClicked));
        _lBodyColors.ForEach(color => color.Select(color.Data.iBodyColorID == role.BodyId));
    }

    /// <summary>
    /// Both grids open the same element for a spot, and make turns it into the right kind of item.
    /// A row whose spot cannot be opened gets no item, so positions in items and rows may differ.
    /// </summary>
    void Fill<TItem, TRow>(string gridName, List<TItem> items, List<TRow> rows, Func<SceneObject, TRow, TItem> make)
    {
        var grid = _Create.Find<Grid>(gridName);
        ClearList(grid.Object);
        items.Clear();
        foreach (var row in rows)
        {
            if (UIUtiliy.Open(PathDef.SelecteRole.BodyColor, grid.Object) is { } spot)
                items.Add(make(spot, row));
        }

        grid.Reposition();
    }

    static void ClearList(SceneObject list)
    {
        // Relies on DestroyNow taking the child out of the list at once. With a delayed removal
        // the count would not fall and the loop would not end.
        while (list.ChildCount > 0)
            list[0].DestroyNow();
    }

    void OnHairColorClicked(CSVHairColor row)
    {
        _lHairColors.ForEach(color => color.Select(color.Data == row));
        Change(role => role.SetHairColor(row.iHairColorID));
    }

    void OnBodyColorClicked(CSVBodyColor row)
    {
        _lBodyColors.ForEach(color => color.Select(color.Data == row));
        Change(role => role.SetBodyColor(row.iBodyColorID));
    }

    void Change(Action<NetDisplayInfo> change)
    {
        if (RoleData is not NetDisplayInfo role)
            return;

        // The change comes before the message, so that whoever redraws the figure finds the new
        // colour.
        change(role);
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.RefreshDisplayCharacter));
    }

    /// <summary>
    /// Writes the nation without posting a refresh, unlike the colours.
    /// </summary>
    void OnCountyChanged(int nationId) => (RoleData as NetDisplayInfo)?.SetCountry(nationId);
}
