using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the player play dead, and shows when he can do it again.</summary>
public sealed class FakeDeathBtn : INUICtrlMsg
{
    /// <summary>
    /// A skull doesn't tell what it does, so the first time says it. Somebody who has never played dead hears of it once when he might.
    /// </summary>
    const string KnownKey = "HasPlayedDead", ToldKey = "HasHeardOfPlayingDead";

    /// <summary>The share of his health below which one of them is too many, and below which several are.</summary>
    const float Faint = 0.55f, Hurt = 0.85f;

    /// <summary>Seconds for which a click waits until a blow has let go of the player.</summary>
    const float Patience = 1.5f;

    readonly SceneObject myRoot;
    readonly Sprite _FakeIcon;
    readonly Sprite _FakeFill;
    readonly Label _FakeTimeLabel;
    readonly ParticleEffect pt_effect1, pt_effect2;

    /// <summary>The seconds that the label shows.</summary>
    int _CDTime;

    bool _isCooling;
    double wantedUntil;
    bool isTaught = Settings.Current.GetInt(KnownKey) > 0 || Settings.Current.GetInt(ToldKey) > 0;

    public FakeDeathBtn(SceneObject root)
    {
        myRoot = root;
        _FakeIcon = root.Find<Sprite>("Icon");
        _FakeFill = root.Find<Sprite>("Fill");
        _FakeTimeLabel = root.Find<Label>("TimeLabel");
        pt_effect1 = root.Find<ParticleEffect>("E_UI_skill_02/tx/glow");
        pt_effect2 = root.Find<ParticleEffect>("E_UI_skill_02/tx/quan");
        root.Find<Button>("").Clicked = OnBtnFakeDeathClick;
        MenuButton.CaptionUnderMouse(root.Find<Button>(""));
        ResetIcon();
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.RefreshPlayerInfo or UIMsg.MsgCode.PlayerRelive)
            ResetIcon();
    }

    public void OnUpdate()
    {
        if (Time.Now < wantedUntil)
            PlayDead();
        if (Player is { RoleSkillCoolTime: > 0 } player)
        {
            ShowCooling(player);
        }
        else if (_isCooling)
        {
            ShowReady();
            PlayParticleEffect();
        }

        if (!isTaught && !Voices.Current.IsHeard(Voice.Panel) && IsHardPressed())
            Teach();
    }

    public void SetActive(bool bActive) => myRoot.SetActive(bActive);

    public void ResetIcon()
    {
        if (Player is not { } player || !LocalData.Instance.SkillMains.TryGetValue(player.csvData.iFakeDeadSkill, out var skill))
            return;

        _FakeIcon.Image = _FakeFill.Image = skill.sIconPath;
        ShowReady();
    }

    public void PlayParticleEffect()
    {
        foreach (var effect in (ReadOnlySpan<ParticleEffect>)[pt_effect1, pt_effect2])
        {
            effect.Object.SetActive(true);
            effect.Play();
        }
    }

    void OnBtnFakeDeathClick()
    {
        wantedUntil = Time.Now + Patience;
        PlayDead();
    }

    /// <summary>Several are upon the player, or he is hurt and still hunted.</summary>
    static bool IsHardPressed() =>
        Player is { IsNearDeathState: false, IsSyncMap: false, IsNarrateGuide: false, IsHome: false, RoleSkillCoolTime: <= 0 } info
        && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsAlive: true } player
        && info.HealthInSight < (Danger.CountAssailants() > 1 ? Hurt : Faint) && player.IsBeset;

    void Teach()
    {
        isTaught = true;
        ShowTip("txt_play_dead_hint");
        Settings.Current.Set(ToldKey, 1);
    }

    void PlayDead()
    {
        if (Player is not { IsNearDeathState: false, IsSyncMap: false, RoleSkillCoolTime: <= 0 } player
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent unit)
            return;

        unit.GoDown();
        unit.LeaveOff();
        if (!unit.CanUseSkill())
            return;

        wantedUntil = 0;
        Post(UIMsg.MsgCode.CancelOpenChest);
        player.StartCoolRoleSkill();
        Post(CharacterMsg.MsgCode.EnterFakeDeath);
        if (Settings.Current.GetInt(KnownKey) > 0)
            return;

        isTaught = true;
        ShowTip("txt_fake_death");
        Settings.Current.Set(KnownKey, 1);
    }

    void ShowCooling(MainPlayerInfo player)
    {
        _isCooling = true;
        _FakeFill.Fill = player.RoleSkillCoolRate;
        var seconds = (int)MathF.Ceiling(player.RoleSkillCoolTime);
        if (seconds != _CDTime)
        {
            _CDTime = seconds;
            _FakeTimeLabel.Text = Tools.FormatTime(seconds, true);
        }
    }

    void ShowReady()
    {
        _isCooling = false;
        _CDTime = 0;
        _FakeFill.Fill = 0;
        _FakeTimeLabel.Text = "";
    }
}
