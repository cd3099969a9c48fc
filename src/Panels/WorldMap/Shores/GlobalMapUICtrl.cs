using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>The interface root of the global map: a picture of all shores, larger than the screen, that is dragged about.</summary>
[Element("GlobalMapUICtrl")]
public sealed class GlobalMapUICtrl : NUIController
{
    [NotCopied] Transform? _Continent;
    Vector2 least;
    Vector2 most;

    protected override void OnAwake()
    {
        base.OnAwake();
        LocalData.Instance.Initialize();
        var continent = UITransform.Find("continent")!;
        var area = UITransform.Find<Button>("MapMove");
        var root = UITransform.GetAbove<UIRoot>()!;
        var slack = Vector2.Max(area.Object.Get<Widget>()!.Size - new Vector2(root.ActiveWidth, root.ActiveHeight), Vector2.Zero) / 2;
        _Continent = continent.Transform;
        var middle = _Continent.LocalPosition.AsVector2();
        least = middle - slack;
        most = middle + slack;
        area.Dragged = OnMapBgDrag;
        foreach (var land in continent.Children)
            land.Get<Button>()?.Dragged = OnMapBgDrag;
        AddCtrl(new GlobalMapMenuUICtrl(UITransform, continent));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.Update();
        NetData.Instance.OnSceneUpdate();
    }

    protected override void OnObjDestroy()
    {
        UIItemToolTipManager.ClearData();
        ResourceManager.Instance.CleanUp();
    }

    protected override void OnAppQuit()
    {
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.FlushAndCleanUp();
    }

    void OnMapBgDrag(Vector2 delta) =>
        _Continent?.LocalPosition =
            new(Vector2.Clamp(_Continent.LocalPosition.AsVector2() + delta / TooltipPlace.Scale, least, most), 0);
}
