using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows how much stamina the player has and when there is more, and sells him some.</summary>
public sealed class StaminaController : INUICtrlMsg
{
    static readonly Vector3 place = new(220, -72, 0);

    readonly SceneObject myRoot;
    readonly SceneObject _UIRoot;
    readonly Label _StaminaValue;
    readonly Label _StaminaTime;
    readonly Sprite _StaminaBar;
    readonly SceneObject offer;
    int _DisplayStaminaCD = -1;

    public StaminaController(SceneObject parent, SceneObject uiRoot)
    {
        _UIRoot = uiRoot;
        myRoot = UIUtiliy.Make(PathDef.MainCity.StaminaItemPre, parent);
        myRoot.Transform.LocalPosition = place;
        _StaminaValue = myRoot.Find<Label>("StaminaNumber");
        _StaminaTime = myRoot.Find<Label>("StaminaTime");
        _StaminaBar = myRoot.Find<Sprite>("StaminaBar");
        offer = myRoot.Find("AddBtn")!;
        offer.Get<Button>()!.Clicked = OnBuyStaminaClick;
        InitStamina();
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void InitStamina()
    {
        if (Player is not { } player)
            return;

        myRoot.Find<Label>("Name").Plain = player.Name;
        RoleLogos.Show(myRoot, "PlayerLogo", player);
        _StaminaTime.Text = "";
        UpdateStamina();
    }

    public void UpdateStamina()
    {
        if (Player is not { } player)
            return;

        var most = player.csvData.iMaxStamina;
        _StaminaValue.Text = TextFormat.Fill(LocalData.Instance.GetString("txt_stamina"), player.CurStamina, most);
        _StaminaBar.Fill = (float)player.CurStamina / Math.Max(1, most);
        offer.SetActive(NetGuideInfo.HasShown(NetGuideConst.ShopBtn));
        if (player.IsMaxStamina)
            _StaminaTime.Text = "";
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UpdatePlayerStamina)
            UpdateStamina();
    }

    public void OnUpdate()
    {
        if (Player is { } player && player.StaminaCD != _DisplayStaminaCD)
        {
            _DisplayStaminaCD = player.StaminaCD;
            _StaminaTime.Text = Tools.FormatTime_CN(_DisplayStaminaCD);
        }
    }

    void OnBuyStaminaClick()
    {
        if (Player is { IsMaxStamina: true })
            ShowTip("txt_buy_power_max");
        else
            StaminaOffer.Show(_UIRoot);
    }
}
