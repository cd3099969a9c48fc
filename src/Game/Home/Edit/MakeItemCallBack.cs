using System.Numerics;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Says at a place on the screen that something was made, once the server has made it. An empty text is only heard.</summary>
public sealed class MakeItemCallBack(string msg, Vector3 pos) : IUseItemCallback
{
    /// <summary>For a blueprint, or for a floor or wall.</summary>
    /// <param name="id">Its row.</param>
    /// <param name="pos">Where it is said.</param>
    /// <param name="isCarried">Whether it lands in the bags. What stands at home has to be put up then.</param>
    public static MakeItemCallBack For(int id, Vector3 pos, bool isCarried = false)
    {
        var tables = LocalData.Instance;
        var isBuilding = isCarried && tables.HomeBuildModel.ContainsKey(tables.Drawing.GetValueOrDefault(id)?.iItemID ?? 0);
        var name = tables.Drawing.GetValueOrDefault(id)?.sDrawingName ?? tables.ItemAll.GetValueOrDefault(id)?.sItemName ?? "";
        var text = tables.GetString(isBuilding ? "txt_drawing_make_building" : "txt_drawing_make_product");
        return new(TextFormat.Fill(text, tables.LanguageParseData.GetStringFromNowLanguage(name)), pos);
    }

    public void Run()
    {
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_HeroStarUp);
        if (msg != "")
            Post(UIMsg.MsgCode.DrawingMessage, new UITipsData(msg, pos));
    }
}
