using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.UI;

/// <summary>
/// A button that pays, gives, throws away or decides rests until the server has answered, and a moment longer. So does whatever moves
/// under the pointer meanwhile: a double click on a row's button mustn't decide about the next row too. The button needs nothing for it;
/// its request has to stand among the <see cref="WeightyRequests"/>.
/// </summary>
public sealed class ClickRest
{
    /// <summary>Seconds from the answer to the next click that counts.</summary>
    const double Pause = 0.6;

    /// <summary>Seconds after which no answer is expected any more.</summary>
    const double LongestWait = 15;

    /// <summary>How far a hand moves between two clicks on the same place, in interface units.</summary>
    const float Slip = 12;

    readonly List<Rest> rests = [];

    public ClickRest()
    {
        Engine.Pointer.Current.Accepts = Accepts;
        PacketTap.Current.Sent = OnSent;
        PacketTap.Current.Received = OnReceived;

        // A button that is remembered would keep its whole panel in memory.
        World.Current.Scenes.Changed += _ => rests.Clear();
    }

    bool Accepts(PointerClick click)
    {
        rests.RemoveAll(static rest => rest.Until < Time.Real);
        return !rests.Exists(rest => rest.Holds(click));
    }

    void OnSent(int id)
    {
        var request = (PBCMD)id;
        if (!WeightyRequests.Contains(request))
            return;

        var answer = WeightyRequests.AnswerTo(request);
        var until = Time.Real + (answer is null ? Pause : LongestWait);
        if (Engine.Pointer.Current.CurrentClick is { } click)
        {
            rests.Add(new Rest(click, request, answer, until));
            return;
        }

        // What was asked over a lost link goes out again by itself, and its button rests anew.
        var earlier = rests.FindLastIndex(rest => rest.Request == request);
        if (earlier >= 0)
            rests[earlier] = rests[earlier] with { Answer = answer, Until = until };
    }

    void OnReceived(int id)
    {
        for (var i = 0; i < rests.Count; i++)
        {
            if (rests[i].EndsWith((PBCMD)id))
                rests[i] = rests[i] with { Answer = null, Until = Time.Real + Pause };
        }
    }

    /// <param name="Answer">What is waited for; null when it has come.</param>
    readonly record struct Rest(PointerClick Click, PBCMD Request, PBCMD? Answer, double Until)
    {
        public bool Holds(PointerClick other) =>
            other.Item == Click.Item
            || (other.Place - Click.Place) is { } way && way.Length() < Slip * PixelView.Current.Scale;

        /// <summary>
        /// A refusal answers too, with a word or with what the player really has. After a lost link nothing older is answered any more.
        /// </summary>
        public bool EndsWith(PBCMD message) => Answer is not null
            && (message == Answer || message is PBCMD.CMDProtoNoticeMessageResponse
                or PBCMD.CMDProtoUpdateBagResponse
                or PBCMD.CMDS2CGetAllHerosInfo
                or PBCMD.CMDProtoEnterMapResponse);
    }
}
