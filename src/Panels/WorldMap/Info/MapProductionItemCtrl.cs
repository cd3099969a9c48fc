using CSV;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Something that is found at a place. A click tells what it is.</summary>
public sealed class MapProductionItemCtrl(SceneObject parent, string template = PathDef.MainCity.ProductionItemPre, string icon = "icon")
{
    readonly SceneObject myRoot = UIUtiliy.Make(template, parent);

    public void Init(CSVItemAll row)
    {
        myRoot.Find<Sprite>(icon).Image = row.sIconPath;
        myRoot.GetOrAdd<ItemTooltipRecv>().InitData(row.sItemName, row.sDesc, row.iItemID);
    }

    public void DestroySelf() => myRoot.DestroyNow();
}
