using System.Globalization;
using Engine;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>One of the parcels among which the player's is. Only his own is untied, and tells what is in it.</summary>
public sealed class GiftItemCtrl
{
    readonly Label _IsObtain;
    readonly SceneObject _Status;
    readonly SceneObject _CheckedBorder;
    readonly SceneObject wrap;
    readonly SceneObject icon;
    readonly ItemCell content;
    readonly ProtoBaseItem item;

    public GiftItemCtrl(SceneObject selfTran, ProtoBaseItem item)
    {
        this.item = item;
        wrap = selfTran.Find("Wrap")!;
        icon = selfTran.Find("ItemIcon")!;
        content = new ItemCell(selfTran, numberPath: "NumLabel");
        _IsObtain = selfTran.Find<Label>("StatusLabel");
        _Status = selfTran.Find("Status")!;
        _CheckedBorder = selfTran.Find("CheckedBorder")!;
        _IsObtain.Text = "";
        _Status.SetActive(false);
        SetHighLightState(false);
        content.Clear();
        wrap.SetActive(true);
        icon.SetActive(false);
    }

    bool IsUntied => !wrap.ActiveSelf;

    public void SetHighLightState(bool isLit) => _CheckedBorder.SetActive(isLit);

    public void Untie()
    {
        content.Show(item.itemId, item.itemCount.ToString(CultureInfo.InvariantCulture));
        wrap.SetActive(false);
        icon.SetActive(true);
        SetHighLightState(true);
    }

    public void SetObtainTxt()
    {
        _IsObtain.Text = "txt_dog_gift_geted";
        _Status.SetActive(true);
        SetHighLightState(false);
    }

    public void SetObtainTxt(int awardId)
    {
        if (IsUntied && awardId == item.itemId)
            SetObtainTxt();
    }
}
