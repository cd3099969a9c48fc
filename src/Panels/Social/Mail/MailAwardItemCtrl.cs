/*
 * Shows an award's item id and count in a cell built under the given list, and logs ids that yield
 * no row.
 */
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One thing that came in a letter.</summary>
sealed class MailAwardItemCtrl(SceneObject list) : ItemCell(UIUtiliy.Make(PathDef.BuildProduction.MailAwardItem, list))
{
    public void InitAward(int itemId, int itemCount)
    {
        Show(itemId, TextFormat.Fill("{0}", itemCount));
        if (Row is null)
            MyLog.LogError($"邮件奖励中的道具id不存在={itemId}");
    }
}
