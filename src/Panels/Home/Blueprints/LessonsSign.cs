using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Reminds the player of points with which he could learn something, until he has looked at what there is.</summary>
public sealed class LessonsSign(SceneObject sign) : INUICtrlMsg
{
    (int Points, int Seen, int Level) shown;

    public void ProcessMsg(UIMsg msg)
    {
    }

    public void OnUpdate()
    {
        if (NetData.Instance.MainPlayerData is not { } player || shown == (player.CurPoint, player.SeenPoints, player.Level))
            return;

        shown = (player.CurPoint, player.SeenPoints, player.Level);
        sign.SetActive(player.CurPoint > player.SeenPoints && Lessons.ToSpend > 0);
    }
}
