using System.Globalization;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows beside his rings how many silver spoons the player has, as soon as he has any.</summary>
sealed class SpoonCounter : INUICtrlMsg
{
    readonly Button plate;
    readonly Label count;

    public SpoonCounter(Button plate)
    {
        this.plate = plate;
        count = plate.Object.Find<Label>("Count");
        var spoon = LocalData.Instance.ItemAll.GetValueOrDefault(KnownIds.ItemAll.SilverSpoon);
        plate.Clicked = () => ItemTip.Show(plate.Object, spoon, autoHide: true);
        plate.PointedAt = isOver => ItemTip.Show(plate.Object, isOver ? spoon : null);
        Refresh();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UpdatePlayerSliver)
            Refresh();
    }

    public void OnUpdate()
    {
    }

    void Refresh()
    {
        var spoons = NetData.Instance.MainPlayerData?.Silver ?? 0;
        plate.Object.SetActive(spoons > 0);
        count.Text = spoons.ToString(CultureInfo.InvariantCulture);
    }
}
