/*
 * Writes one amount from the main player's data into a label, at construction and again on each
 * gold message, with the subclass choosing the amount.
 */
using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows an amount of money that the main player has.</summary>
public abstract class MoneyCtrl : INUICtrlMsg
{
    readonly Label _GoldLabel;

    private protected MoneyCtrl(SceneObject uiRoot, string labelPath)
    {
        _GoldLabel = uiRoot.Find<Label>(labelPath);
        // Runs Amount before the subclass's constructor body, so Amount can't rely on what that
        // body sets.
        Refresh();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UpdatePlayerGold)
            Refresh();
    }

    public void OnUpdate()
    {
    }

    private protected abstract long Amount(MainPlayerInfo player);

    void Refresh()
    {
        if (NetData.Instance.MainPlayerData is { } player)
            _GoldLabel.Text = Amount(player).ToString(CultureInfo.InvariantCulture);
    }
}
