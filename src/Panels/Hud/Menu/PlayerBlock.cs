using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The player's portrait, name and values at the upper left.</summary>
sealed class PlayerBlock
{
    const int FreeCountry = 9;
    const string MostInfection = "InfectMax";

    readonly Label _PlayerName;
    readonly Label _PlayerLevel;
    readonly Sprite _PlayerFlag;
    readonly Sprite _PlayerExp;
    readonly Sprite _PlayerTili;

    /// <summary>The health that is still to come, behind what is there.</summary>
    readonly Sprite healing;
    readonly Sprite mInfectValue;
    readonly Sprite[] logos;
    readonly DialRow dials;
    readonly SceneObject _Radiation;
    readonly SceneObject _ExpTipPos;

    /// <summary>The hat or the hair of the portrait.</summary>
    string? shownHead;

    public PlayerBlock(SceneObject root)
    {
        Health = new PlayerHpShadowCtrl(root, true);
        healing = root.Find<Sprite>("HpBar/Healing");
        _PlayerName = root.Find<Label>("CharacterNameValue");
        _PlayerLevel = root.Find<Label>("CharacterLevelValue");
        _PlayerFlag = root.Find<Sprite>("CharacterNationFlag");
        _PlayerExp = root.Find<Sprite>("ExpBar/ExpForce");
        _PlayerTili = root.Find<Sprite>("TiliBar");
        mInfectValue = root.Find<Sprite>("BioHpBar/BioForce");
        dials = new DialRow(root);
        logos = [root.Find<Sprite>("CharacterLogo1"), root.Find<Sprite>("CharacterLogo2"), root.Find<Sprite>("CharacterLogo3")];
        _Radiation = root.Find<Sprite>("Radiation").Object;
        _ExpTipPos = root.Find("ExpTipsPos") ?? root;
        root.Find<Label>("CharacterTiliTxt").Text = LocalData.Instance.GetString("txt_attr_tiliLab");
        root.Find<Label>("ExpBar/ExpLabel").Text = LocalData.Instance.GetString("txt_attr_jingyanLab");
    }

    public PlayerHpShadowCtrl Health { get; }

    /// <summary>Where experience rises from, in the world.</summary>
    public System.Numerics.Vector3 ExpTipPlace => _ExpTipPos.Transform.Position;

    public void Refresh(MainPlayerInfo player)
    {
        _PlayerName.Plain = player.Name;
        Health.InitHp(player.CurHP, player.Attr.MaxHP);
        ShowLevel(player);
        ShowExp(player);
        ShowStamina(player);
        ShowInfection(player);
        ShowFace(player);
        ShowFlag(player.Country);
    }

    public void Update(MainPlayerInfo? player)
    {
        Health.DoUpdate();
        healing.Fill = player is { Mending: > 0 } ? player.HealthInSight : 0;
        if (player is not null && player.HeadPath != shownHead)
            ShowFace(player);
    }

    public void ShowLevel(MainPlayerInfo player) =>
        _PlayerLevel.Text = TextFormat.Fill(LocalData.Instance.GetString("txt_player_level"), player.Level);

    /// <summary>On the last level, which asks for nothing more, the bar is full.</summary>
    public void ShowExp(MainPlayerInfo player) =>
        _PlayerExp.Fill = player.mCsvLevlExp is { lExp: > 0 } level ? (float)player.CurExp / level.lExp : 1;

    public void ShowStamina(MainPlayerInfo player) => _PlayerTili.Fill = (float)player.CurStamina / player.csvData.iMaxStamina;

    public void ShowInfection(MainPlayerInfo player)
    {
        mInfectValue.Fill = (float)player.CurInfect / LocalData.Instance.Globals.GetIntValue(MostInfection);
        mInfectValue.Object.Parent!.SetActive(player.CurInfect > 0);
        dials.Arrange();
    }

    public void ShowPollution(bool isPolluted)
    {
        _Radiation.SetActive(isPolluted);
        dials.Arrange();
    }

    void ShowFace(MainPlayerInfo player)
    {
        shownHead = player.HeadPath;
        var shown = (player.RoleType is 1 or 2 ? player.RoleType : logos.Length) - 1;
        for (var i = 0; i < logos.Length; i++)
            logos[i].Alpha = i == shown ? 1 : 0;
        RoleLogos.Paint(logos[shown], player);
    }

    void ShowFlag(int country)
    {
        var path = PathDef.UnitedNationFlag;
        if (country != FreeCountry)
        {
            if (!LocalData.Instance.GlobalMap.TryGetValue(country, out var row))
            {
                MyLog.LogError($"主界面玩家所在国家不存在{country}");
                return;
            }

            path = row.sNationFlag;
        }

        _PlayerFlag.Image = path;
    }
}
