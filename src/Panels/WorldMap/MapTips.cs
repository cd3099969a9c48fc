using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Says in a short note why something can't be done.</summary>
static class MapTips
{
    public static void Show(string key, params object[] values) =>
        Post(UIMsg.MsgCode.ShowTipMsg, TextFormat.Fill(LocalData.Instance.GetString(key), values));
}
