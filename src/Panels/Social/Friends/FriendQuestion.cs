using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets a player say yes to somebody before he has the mast that the friends panel takes.</summary>
static class FriendQuestion
{
    /// <summary>Answers whether somebody waits for an answer, and asks about the first.</summary>
    /// <param name="uiRoot">Where the question is shown.</param>
    /// <param name="later">Runs when he puts the answer off.</param>
    public static bool Ask(SceneObject uiRoot, Action later)
    {
        if (NetData.Instance.MainPlayerData?.Friends is not { ApplyFriends: [var id, ..] } friends
            || friends.GetFriendProperty(id) is not { } applicant)
            return false;

        var texts = LocalData.Instance;
        var question = TextFormat.Fill(texts.GetString("txt_friend_question"), Markup.Escape(applicant.PlayerName), applicant.PlayerLevel);
        UIPopUpMessage.ShowMsgYesNo(
            uiRoot, question, texts.GetString("txt_friend_question_later"), texts.GetString("txt_friend_question_yes"),
            () => ApplyFriendItemCtrl.Agree(id), later.Invoke);
        return true;
    }
}
