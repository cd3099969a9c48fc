using System.Globalization;
using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The player's side of the bag: his figure, what he wears, his needs and what he is worth in a fight.</summary>
public sealed class CharacterRoleInfoCtrl : INUICtrlMsg
{
    const int InfectionAttack = 3500;
    const int InfectionDefence = 3600;

    /// <summary>By so much notes on the needs stand higher than these, to leave their figures free.</summary>
    const float OverRow = 110;

    readonly SceneObject root;
    readonly Label _LevelLabel;
    readonly Need hunger;
    readonly Need thirst;
    readonly Need brain;
    readonly Need infection;
    readonly PlayerHpShadowCtrl _PlayerHpCtrl;
    readonly EquipItemController[] _EquipItemArray = new EquipItemController[NetEquipmentSlot.slot_count];
    readonly SceneObject[] _EquipBorderArray = new SceneObject[NetEquipmentSlot.slot_count];

    public CharacterRoleInfoCtrl(SceneObject root, SceneObject dragPanel)
    {
        this.root = root;
        for (var i = 0; i < _EquipItemArray.Length; i++)
        {
            var cell = root.Find($"EquipSolt/Equip_{i + 1}")!;
            _EquipItemArray[i] = ItemController.Make<EquipItemController>(cell);
            _EquipItemArray[i].InitItemCtrl(dragPanel, cell, i + 1);
            _EquipItemArray[i].InitItem(null);
            _EquipBorderArray[i] = cell.Find("TipBorder")!;
        }

        var pan = root.Find<Button>("CharacterPan");
        pan.Dragged = OnDrag;
        pan.Dropped = static item => item.Get<BagItemController>()?.UseOnPlayer();
        _LevelLabel = root.Find<Label>("Info/CharacterLevelValue");
        hunger = FindNeed("Hunger", "txt_hunger_tooltip_title", "txt_hunger_tooltip_desc");
        thirst = FindNeed("Thirsty", "txt_thirsty_tooltip_title", "txt_thirsty_tooltip_desc");
        brain = FindNeed("Brain", "txt_brain_tooltip_title", "txt_brain_tooltip_desc");
        infection = FindNeed("Bio", "txt_infect_tooltip_title", "txt_infect_tooltip_desc");
        Explain("Top/DamageNote", "txt_bag_blow", "txt_bag_blow_note");
        Explain("Top/AttackSpeedNote", "txt_bag_blows", "txt_bag_blows_note");
        Explain("Top/BioDamageNote", "txt_bag_infects", "txt_bag_infects_note");
        Explain("Top/ArmorNote", "txt_bag_armour", "txt_bag_armour_note");
        Explain("Top/MoveSpeedNote", "txt_bag_pace", "txt_bag_pace_note");
        Explain("Top/BioArmorNote", "txt_bag_resists", "txt_bag_resists_note");
        _PlayerHpCtrl = new PlayerHpShadowCtrl(root.Find("Info")!, true);
    }

    static MainPlayerInfo Player => NetData.Instance.MainPlayerData!;

    static LocalData Tables => LocalData.Instance;

    /// <param name="sp2">The sprite that is filled.</param>
    /// <param name="label">The number.</param>
    /// <param name="curValue">What there is.</param>
    /// <param name="maxValue">What there can be.</param>
    /// <param name="addValue">A gain makes the number swell for a moment.</param>
    /// <param name="mbIsInfect">Infection keeps its colour.</param>
    public static void SetLabelValue(Sprite sp2, Label label, int curValue, int maxValue, int addValue, bool mbIsInfect)
    {
        label.Text = curValue.ToString(CultureInfo.InvariantCulture);
        sp2.Fill = maxValue > 0 ? (float)curValue / maxValue : 0;
        if (!mbIsInfect)
            label.Color = sp2.Color = UIColor.Of(sp2.Fill);
        if (addValue < 1)
            return;

        var pulse = label.Object.GetOrAdd<TweenScale>();
        pulse.To = new Vector3(1.5f);
        pulse.Duration = 1;
        pulse.ResetToBeginning();
        pulse.PlayForward();
    }

    public void InitEquipSolt()
    {
        ShowWorn();
        RefreshCharacterAttr();
    }

    public void InitNameAndLv()
    {
        root.Find<Label>("Info/CharacterNameValue").Plain = Player.Name;
        ShowLevel();
        foreach (var need in (ReadOnlySpan<Code>)[Code.UpdateHunger, Code.UpdateThirsty, Code.UpdateBrain, Code.UpdateInfect])
            ShowNeed(need, 0);
    }

    public void SetCharacterRT(Texture? texture) => root.Find<Picture>("CharacterTex").Texture = texture;

    public void UpdateEquipSoltInfo(int position)
    {
        _EquipItemArray.ElementAtOrDefault(position - 1)?.Refresh(Player.GetEquipSlot(position)?.WearingItem as NetItem);
        RefreshCharacterAttr();
    }

    public void RefreshCharacterAttr()
    {
        var values = Player.Attr;
        ShowNeed(Code.UpdateBrain, 0);
        ShowDamage(values[EAttrType.Atk]);
        Show("ArmorValue", values[EAttrType.Def], "0.#");
        Show("BioDamageValue", values[InfectionAttack]);
        Show("BioArmorValue", values[InfectionDefence]);
        Show("MoveSpeedValue", values.MoveSpeed, "0.00");
        Show("AttackSpeedValue", Player.CurAttackSpeed, "0.00");
        _PlayerHpCtrl.InitHp(Player.CurHP, values.MaxHP);
    }

    public void OnDrag(Vector2 delta) => Post(Code.OnCharacterModelRotate, delta);

    public void OnUpdate() => _PlayerHpCtrl.DoUpdate();

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.OnRefreshCharacterAttr:
                RefreshCharacterAttr();
                break;
            case Code.OnItemClickEffect or Code.OnInventoryBtnReset:
                SlotGrid<EquipItemController>.Deselect(_EquipItemArray, msg);
                break;
            case Code.OnWearEquip or Code.OnUnWearEquip or Code.RefreshEquip or Code.OnRefreshSlot:
                UpdateEquipSoltInfo((int)msg.Data!);
                break;
            case Code.OnReplaceEquip:
                InitEquipSolt();
                break;
            case Code.RefreshPocket:
                ShowWorn();
                break;
            case Code.OnSlotHeighLight:
                Highlight(Player.PositionOf((int)msg.Data!));
                break;
            case Code.UseEquipSupplyTips:
                SlotGrid<EquipItemController>.ChooseAgain(Array.Find(_EquipItemArray, slot => slot.ItemSrl == (long)msg.Data!), 1);
                break;
            case Code.UpdateHunger or Code.UpdateThirsty or Code.UpdateBrain:
                ShowNeed(msg.Code, (int)msg.Data!);
                break;
            case Code.UpdateInfect:
                ShowNeed(msg.Code, 1);
                break;
            case Code.UpdatePlayerHp:
                _PlayerHpCtrl.UpdateHp(Player.CurHP, Player.Attr.MaxHP);
                break;
            case Code.UpdatePlayerLevel when msg.Data is PlayerLevelUp { IsLevelUp: true }:
                ShowLevel();
                break;
        }
    }

    Need FindNeed(string name, string title, string description)
    {
        Explain($"Info/{name}Icon", title, description);
        return new Need(root.Find<Sprite>($"Info/{name}IconFill"), root.Find<Label>($"Info/{name}Value"));
    }

    void Explain(string path, string title, string description)
    {
        var note = root.Find(path)!.Add<ItemTooltipRecv>();
        note.InitData(Tables.GetString(title), Tables.GetString(description), 0);
        note.Below = -OverRow;
    }

    void ShowNeed(Code changed, int gain)
    {
        var role = Player.csvData;
        var (need, value, most) = changed switch
        {
            Code.UpdateHunger => (hunger, Player.CurHunger, role.iMaxHunger),
            Code.UpdateThirsty => (thirst, Player.CurThirsty, role.iMaxThirsty),
            Code.UpdateBrain => (brain, Player.CurBrain, role.iMaxBrain),
            _ => (infection, Player.CurInfect, Tables.Globals.GetIntValue("InfectMax")),
        };
        SetLabelValue(need.Fill, need.Value, value, most, gain, need == infection);
    }

    void ShowWorn()
    {
        foreach (var slot in _EquipItemArray)
            slot.Refresh(Player.GetEquipSlot(slot.ItemEquipPos)?.WearingItem as NetItem);
    }

    void ShowLevel() => _LevelLabel.Text = Player.Level.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// What the weapon does, as everywhere else, and what his arm adds, or takes from it while he is weak. Of a load of pellets each does all that.
    /// </summary>
    void ShowDamage(float whole)
    {
        var held = Player.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem;
        var weapon = held?.Attack ?? 0;
        var arm = (whole - weapon).ToString(weapon > 0 ? "+ 0.#;\u2212 0.#" : "0.#", CultureInfo.InvariantCulture);
        var blow = weapon > 0 ? FormattableString.Invariant($"{weapon:0.#} {arm}") : arm;
        root.Find<Label>("Top/DamageValue").Text = held is NetWeaponItem { WeaponData: var gun } && Player.PelletsOf(gun) is > 1 and var pellets
            ? FormattableString.Invariant($"{pellets} x ({blow})")
            : blow;
    }

    void Show(string label, float value, string? format = null) =>
        root.Find<Label>($"Top/{label}").Text = value.ToString(format, CultureInfo.InvariantCulture);

    void Highlight(int position)
    {
        for (var i = 0; i < _EquipBorderArray.Length; i++)
            _EquipBorderArray[i].OrNull()?.SetActive(i + 1 == position);
    }

    sealed record Need(Sprite Fill, Label Value);
}
