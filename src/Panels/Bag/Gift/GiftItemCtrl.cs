using System.Globalization;
using Engine;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>One of the things that may be in a present.</summary>
public sealed class GiftItemCtrl
{
    readonly Label _IsObtain;
    readonly SceneObject _Status;
    readonly SceneObject _CheckedBorder;
    readonly int _ItemId;

    public GiftItemCtrl(SceneObject selfTran, ProtoBaseItem item)
    {
        _ItemId = item.itemId;
        _IsObtain = selfTran.Find<Label>("StatusLabel");
        _Status = selfTran.Find("Status")!;
        _CheckedBorder = selfTran.Find("CheckedBorder")!;
        _IsObtain.Text = "";
        _Status.SetActive(false);
        SetHighLightState(false);
        new ItemCell(selfTran, numberPath: "NumLabel").Show(item.itemId, item.itemCount.ToString(CultureInfo.InvariantCulture));
    }

    public void SetHighLightState(bool isLit) => _CheckedBorder.SetActive(isLit);

    public void SetObtainTxt()
    {
        _IsObtain.Text = "txt_dog_gift_geted";
        _Status.SetActive(true);
        SetHighLightState(false);
    }

    public void SetObtainTxt(int awardId)
    {
        if (awardId == _ItemId)
            SetObtainTxt();
    }
}
