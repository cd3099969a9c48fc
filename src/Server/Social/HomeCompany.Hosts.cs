using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// A neighbour who is in comes to the gate when a friend calls, has a word with him there, and answers what is said. When the last guest has
/// gone he goes in again.
/// </summary>
partial class HomeCompany
{
    /// <summary>Metres within which he goes on talking, and the cosine below which he turns to who stands there.</summary>
    const float Earshot = 5, Facing = 0.9f;

    /// <summary>Seconds until his first word.</summary>
    const double FirstWord = 1.5;

    /// <summary>
    /// Milliseconds from one of his remarks to the next, and at least from one to his answer to what is said, or to a nod, which is a little
    /// less than his words can be read; and how many remarks he makes unasked.
    /// </summary>
    const int Pause = 14 * Second, Breath = 5 * Second / 2, MostRemarks = 3;

    /// <summary>Where he stands beside a guest who has just come in, in metres.</summary>
    static readonly Vector3 besideGuest = new(-2, 0, -0.9f);

    Neighbours Neighbours => Server.Feature<Neighbours>();

    void ComeToGate(Player host, Vector3 place)
    {
        if (host is not { IsNeighbour: true, IsOnline: true } || IsAtHome(host))
            return;

        var atGate = new HomeGuest(host, host)
        {
            IsHere = true,
            IsOnHisWay = false,
            HasCompanyUntil = Server.Clock.Now + Farewell,
            NextRemark = Server.Clock.Now + Pause,
        };
        atGate.Unit.Settle(Server, new Vitals(Server, host).MostHealth);
        atGate.Unit.Place = place + besideGuest;
        atGate.Unit.Direction = -Vector3.Normalize(besideGuest);
        guests[host] = atGate;
        Neighbours.Later(FirstWord, () => Say(host, Greeting(host)));
    }

    /// <summary>A neighbour who sees a guest lay a present down says thanks, once for several things. Answers false when he is out.</summary>
    public bool Thank(Player neighbour)
    {
        if (!IsAtHome(neighbour))
            return false;

        var host = guests[neighbour];
        if (Server.Clock.Now < host.LastThanks + Pause)
            return true;

        host.LastThanks = Server.Clock.Now;
        host.NextRemark = Server.Clock.Now + Pause;
        Neighbours.Later(FirstWord, () => Say(neighbour, Server.Text($"txt_neighbour_{neighbour.Id}_given")));
        return true;
    }

    string Greeting(Player host)
    {
        var words = Server.Text($"txt_neighbour_{host.Id}_gate").Split(';');
        return words[Server.Clock.Now / Second % words.Length];
    }

    /// <summary>He looks at his guest, and finds something more to say while that one stays with him.</summary>
    void Attend(HomeGuest host)
    {
        if (CompanyOf(host).MinBy(guest => guest.Unit.DistanceTo(host.Unit.Place)) is not { } guest)
            return;

        var way = guest.Unit.Place - host.Unit.Place;
        if (way.Length() > 0 && Vector3.Dot(Vector3.Normalize(way), host.Unit.Direction) < Facing)
        {
            host.Unit.Direction = Vector3.Normalize(way);
            Tell(host, host.Unit.DescribeStop());
        }

        if (way.Length() > Earshot || host.RemarksMade == MostRemarks || Server.Clock.Now < host.NextRemark)
            return;

        host.RemarksMade++;
        TalkTo(guest.Player, host);
    }

    void Reply(HomeGuest guest, string text)
    {
        if (guest.Host.IsNeighbour && InHome(guest.Host) is { } host && Server.Clock.Now > host.NextRemark - Pause + Breath)
            TalkTo(guest.Player, host, text);
    }

    void TalkTo(Player guest, HomeGuest host, string text = "")
    {
        host.NextRemark = Server.Clock.Now + Pause;
        Say(host.Player, Server.Feature<NeighbourTalk>().NextLine(host.Player, guest, text));
    }

    /// <summary>His guests read it over his head.</summary>
    void Say(Player neighbour, string text)
    {
        if (InHome(neighbour) is { } host)
            Tell(host, new S2CChatAroundMessage { content = Chat.LineOf(neighbour, Chat.Around, text) });
    }
}
