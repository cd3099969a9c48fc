using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One day of the clan's log. It is as high as its lines.</summary>
public sealed class InfoCellCtrl
{
    /// <summary>The height that the template has for the text.</summary>
    const float OneLine = 20;

    public InfoCellCtrl(SceneObject cell, NetClanDayLog day)
    {
        cell.Find<Label>("DateLeft").Text = day.Date;
        cell.Find<Label>("DateRight").Text = day.WeekDay;
        var lines = cell.Find<Label>("Label");
        lines.Text = string.Join('\n', day.lLogs.Select(line => line.Content));
        cell.GetOrAdd<Widget>().Height += lines.PrintedSize.Y - OneLine;
    }
}
