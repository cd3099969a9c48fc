using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Shows how much of a fence or trap is left.</summary>
public sealed class DurableCtrl
{
    readonly SceneObject _DurableLine;
    readonly SceneObject _DurableLable;
    readonly Sprite _DurableLineFill;

    public DurableCtrl(SceneObject root)
    {
        var caption = root.Find<Label>("DurableLabel");
        caption.Text = LocalData.Instance.GetString("txt_NoDuriable_Bike_durable");
        _DurableLable = caption.Object;
        _DurableLineFill = root.Find<Sprite>("DurableLineFill");
        _DurableLine = root.Find<Sprite>("DurableLine").Object;
    }

    public void SetActive(bool isActive)
    {
        foreach (var item in (ReadOnlySpan<SceneObject>)[_DurableLable, _DurableLineFill.Object, _DurableLine])
            item.SetActive(isActive);
    }

    public void SetState(NetHomeBuildFence info)
    {
        SetActive(true);
        _DurableLineFill.Fill = info.ModelData.iMaxHP > 0 ? (float)info.CurHp / info.ModelData.iMaxHP : 0;
    }
}
