/*
 * Turns presses of the attack button into skill messages, and paints the button's weapon icon,
 * wear, glow and rounds. OnBtnPressed starts a press and stamps its time, OnUpdate makes it a hold
 * once HoldTime has passed, and OnPressUp ends it, posting one strike for a tap or the end of a
 * hold. mPressState and mfPressedTime carry the press between these calls, so a hold begins only
 * while OnUpdate keeps running. ProcessMsg repaints the icon through Show when the worn weapon
 * changes.
 */
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Shows the weapon in the hand. A tap strikes once; held down, it strikes until it is let go.</summary>
public sealed class WeaponAttacknBtnCtrl : INUICtrlMsg
{
    /// <summary>Seconds after which a press is no tap any more.</summary>
    const float HoldTime = 0.25f;

    /// <summary>Seconds after which a press begins to glow.</summary>
    const float mfLongClickTime = 0.17f;

    const float EffectTime = 1;

    static readonly Color unusable = new(1, 0, 0), nearlyGone = new(0.91f, 0.29f, 0.17f);

    readonly Sprite _WeaponSp;
    readonly Sprite _DefaultSp;
    readonly Sprite _WeaponDurability;
    /// <summary>
    /// The durability bar's own colour, read before the first Show can paint over it, and put back
    /// for a weapon that isn't nearly worn out.
    /// </summary>
    readonly Color sound;

    /// <summary>How many rounds are in a gun that is loaded after its last.</summary>
    readonly Label rounds;

    /// <summary>Lies over a gun that is being loaded, and shrinks until it shoots again.</summary>
    readonly Sprite loading;
    readonly SceneObject go_effect_attack, go_effect_attack2;
    bool _IsEmptyWeapon = true;
    PressState mPressState = PressState.PressUp;
    /// <summary>
    /// The maximum stands for no press: HeldTime is then far below zero, so neither the hold nor
    /// the glow can start.
    /// </summary>
    double mfPressedTime = double.MaxValue;
    double mClickTime;
    /// <summary>
    /// What the button last reported. OnPressUp leaves it alone, so after a drag out it stays true
    /// until the release arrives, which then finds PressUp and posts nothing.
    /// </summary>
    bool mClickDown;

    /// <summary>The rounds that the label shows; null for none.</summary>
    int? shownRounds;

    public WeaponAttacknBtnCtrl(SceneObject root)
    {
        var button = root.Find<Button>("AttackBtn");
        button.Pressed = OnBtnPressed;
        button.DraggedOut = () => OnPressUp(false);
        go_effect_attack = button.Object.Find("E_UI_attak_01")!;
        go_effect_attack2 = button.Object.Find("E_UI_attak_02")!;
        _WeaponSp = button.Object.Find<Sprite>("WeaponIcon");
        _DefaultSp = button.Object.Find<Sprite>("DefaultIcon");
        _WeaponDurability = button.Object.Find<Sprite>("DurabilityForce");
        rounds = button.Object.Find<Label>("Rounds");
        loading = button.Object.Find<Sprite>("Loading");
        sound = _WeaponDurability.Color;
        InitIcon();
    }

    public enum PressState
    {
        PressDown = 0,

        /// <summary>The player strikes again and again.</summary>
        WaitUp = 1,
        PressUp = 2,
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static NetWeaponItem? Weapon => Player?.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem as NetWeaponItem;

    double HeldTime => Time.Now - mfPressedTime;

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.OnWearEquip when msg.Data is NetEquipmentSlot.weapon:
            // A refreshed slot is ignored while no weapon is shown; wearing or replacing one
            // brings the icon up.
            case Code.OnRefreshSlot when msg.Data is NetEquipmentSlot.weapon && !_IsEmptyWeapon:
            case Code.OnReplaceEquip:
                InitIcon();
                break;
            case Code.OnUnWearEquip when msg.Data is NetEquipmentSlot.weapon:
            case Code.PlayerRelive:
                Show(null);
                break;
            case Code.UpdateInfect:
                RefreshInfectWeapon();
                break;
            case Code.ResetUseSkill:
                OnPressUp(true);
                break;
            case Code.FloatingText when msg.Data is UIFloatTextMsg { isSneak: true }:
                TellOfStealth();
                break;
        }
    }

    public void OnUpdate()
    {
        // A press at 10.0 becomes a hold in the first update after 10.25. The change of state
        // keeps the message from being posted again in the next frame.
        if (mPressState == PressState.PressDown && HeldTime > HoldTime)
        {
            mPressState = PressState.WaitUp;
            Post(CharacterMsg.MsgCode.UseSkill, CharacterMsg.UseSkillPressDown);
        }

        go_effect_attack2.SetActive(mClickDown && HeldTime > mfLongClickTime);
        if (Time.Now - mClickTime > EffectTime)
            go_effect_attack.SetActive(false);
        CountRounds();
    }

    public void InitIcon() => Show(Weapon);

    public void RefreshInfectWeapon()
    {
        // A weapon is reached through Player, so Player can't be null here. The alpha is kept
        // because Show uses it to hide or reveal the icon.
        if (Weapon is not null)
            _WeaponSp.Color = (Player!.IsTooInfectedToShoot ? unusable : Color.White) with { A = _WeaponSp.Alpha };
    }

    /// <param name="isReset">Ends the striking of a player who has fallen.</param>
    public void OnPressUp(bool isReset)
    {
        // Both are read before the fields are cleared, since HeldTime is worked out from
        // mfPressedTime.
        var state = mPressState;
        var wasTap = HeldTime <= HoldTime;
        mPressState = PressState.PressUp;
        mfPressedTime = double.MaxValue;
        // The press is already forgotten by now, even if nothing is posted. A reset passes for a
        // player near death, so that his hold still gets its end.
        if (SceneUnitContainer.MainPlayer is null || (!isReset && Player is { IsNearDeathState: true }))
            return;

        if (state == PressState.PressDown && wasTap)
        {
            Post(Code.CancelOpenChest);
            Post(CharacterMsg.MsgCode.UseSkill, CharacterMsg.UseSkillClickOnce);
        }
        else if (state == PressState.WaitUp)
        {
            Post(CharacterMsg.MsgCode.UseSkill, CharacterMsg.UseSkillPressUp);
        }
    }

    /// <summary>Says the first times why such a blow hurts so much, unless the player has learnt it when he crept up.</summary>
    static void TellOfStealth()
    {
        const string ToldKey = "HasStruckUnseen";
        const int Lessons = 2;
        var told = Settings.Current.GetInt(ToldKey);
        // With two lessons, counts of 0 and 1 show the tip and 2 ends it.
        if (told >= Lessons || Settings.Current.GetInt(LookSigns.KnownKey) > 0)
            return;

        Settings.Current.Set(ToldKey, told + 1);
        ShowTip("txt_struck_unseen", (int)LocalData.Instance.Globals.CrouchingDamageRate);
    }

    void CountRounds()
    {
        // Without a ranged weapon or a main player this is null, which empties the label and the
        // loading sprite below.
        var skills = Player is { EquipedWeapon.Raw.iWeaponType: MainPlayerInfo.RangedWeapon }
            ? (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.SkillMain
            : null;
        var gun = Player?.AtkSkillID ?? 0;
        var left = skills?.RoundsOf(gun);
        // Set before the early return, because loading moves on while the number of rounds stays
        // the same.
        loading.Fill = skills?.LoadingOf(gun) ?? 0;
        if (left == shownRounds)
            return;

        shownRounds = left;
        rounds.Text = left is { } count ? $"{count}" : "";
    }

    void OnBtnPressed(bool state)
    {
        // A repeated report changes nothing, so a second "down" can't restart the time of a
        // running press.
        if (state == mClickDown)
            return;

        mClickDown = state;
        if (!state)
        {
            OnPressUp(false);
            return;
        }

        mPressState = PressState.PressDown;
        mfPressedTime = mClickTime = Time.Now;
        PlayEffect();
    }

    void PlayEffect()
    {
        // Switched off first, so that a press within EffectTime of the last one activates the
        // effect anew.
        go_effect_attack.SetActive(false);
        go_effect_attack.SetActive(true);
    }

    void Show(NetWeaponItem? weapon)
    {
        _IsEmptyWeapon = weapon is null;
        _WeaponDurability.Fill = weapon is null ? 0 : weapon.CurDurability / weapon.MaxDurability;
        (_WeaponSp.Alpha, _DefaultSp.Alpha) = _IsEmptyWeapon ? (0, 1) : (1, 0);
        if (weapon is null)
            return;

        _WeaponDurability.Color = weapon.IsNearlyWornOut ? nearlyGone : sound;
        _WeaponSp.Image = weapon.IconPath;
        // Comes after the alphas are set, because it copies the icon's current alpha into the new
        // colour.
        RefreshInfectWeapon();
    }
}
