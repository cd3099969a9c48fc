using System.Numerics;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Says at a place on the screen that something was made, once the server has made it.</summary>
public sealed class MakeItemCallBack(string msg, Vector3 pos) : IUseItemCallback
{
    /// <summary>For a blueprint, or for a floor or wall.</summary>
    public static MakeItemCallBack For(int id, Vector3 pos)
    {
        var tables = LocalData.Instance;
        var name = tables.Drawing.GetValueOrDefault(id)?.sDrawingName ?? tables.ItemAll.GetValueOrDefault(id)?.sItemName ?? "";
        return new(
            TextFormat.Fill(tables.GetString("txt_drawing_make_product"), tables.LanguageParseData.GetStringFromNowLanguage(name)), pos);
    }

    public void Run()
    {
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_HeroStarUp);
        Post(UIMsg.MsgCode.DrawingMessage, new UITipsData(msg, pos));
    }
}
