using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Network;

partial class NetworkManager
{
    /// <summary>Seconds after which no answer is expected any more.</summary>
    const double AnswerTime = 15;

    /// <summary>At most one for each kind of answer, the newest last.</summary>
    readonly List<Awaited> awaited = [];

    /// <summary>The newest callback that waits. One that is set here takes whichever answer about items comes next.</summary>
    public IUseItemCallback? ItemCallBack
    {
        get => awaited.Count > 0 ? awaited[^1].Callback : null;
        set => Await(null, value);
    }

    /// <summary>Sends a request, and runs a callback with its answer. A refusal, a time-out and a change of scene drop it.</summary>
    public void Ask<TAnswer>(IUseItemCallback callback, Action<LogicSender> send) where TAnswer : ProtoMessage, IFromNode
    {
        if (MapProxy is not { } server)
            return;

        Await(typeof(TAnswer), callback);
        send(server);
    }

    /// <summary>The same for a request to the lobby.</summary>
    public void AskLobby<TAnswer>(IUseItemCallback callback, Action<LobbySender> send) where TAnswer : ProtoMessage, IFromLobby
    {
        if (LoginProxy is not { } server)
            return;

        Await(typeof(TAnswer), callback);
        send(server);
    }

    /// <summary>Nobody wants this kind of answer any more.</summary>
    public void Forget<TAnswer>() where TAnswer : ProtoMessage => Await(typeof(TAnswer), null);

    /// <summary>Whether a callback waits for just this kind of answer.</summary>
    public bool Awaits(ProtoMessage answer) => IndexOf(answer.GetType()) >= 0;

    /// <summary>Whether a request that was sent with <see cref="Ask{TAnswer}"/> is still under way.</summary>
    public bool Awaits<TAnswer>() where TAnswer : ProtoMessage, IFromNode => IndexOf(typeof(TAnswer)) >= 0;

    /// <summary>Whether a blow with a weapon is under way for which the server hasn't worn it down yet.</summary>
    public bool IsInUse(NetWeaponItem weapon) =>
        awaited.Exists(one => one.Callback is WeaponDurabilityCallback { WeaponSrl: var srl } && srl == weapon.ItemSrl);

    /// <summary>Runs what waits for this answer, or else what waits for any.</summary>
    public void RunItemCallback(ProtoMessage answer)
    {
        var index = IndexOf(Awaits(answer) ? answer.GetType() : null);
        if (index < 0)
            return;

        var callback = awaited[index].Callback;
        awaited.RemoveAt(index);
        callback.Run();
    }

    /// <summary>What was asked for won't come.</summary>
    public void DropItemCallbacks() => awaited.Clear();

    /// <summary>Requests to the lobby outlast a lost connection, and so does what waits for their answers.</summary>
    void DropLostCallbacks() => awaited.RemoveAll(one => !IsReturning || !typeof(IFromLobby).IsAssignableFrom(one.Answer));

    void Await(Type? answer, IUseItemCallback? callback)
    {
        if (IndexOf(answer) is >= 0 and var earlier)
            awaited.RemoveAt(earlier);
        if (callback is not null)
            awaited.Add(new Awaited(answer, callback, Time.Real + AnswerTime, World.Current.Scenes.Current));
    }

    int IndexOf(Type? answer)
    {
        for (var i = 0; i < awaited.Count; i++)
        {
            if (awaited[i].Answer == answer)
                return i;
        }

        return -1;
    }

    void DropStaleCallbacks() => awaited.RemoveAll(static one => one.Until < Time.Real || one.Scene != World.Current.Scenes.Current);

    readonly record struct Awaited(Type? Answer, IUseItemCallback Callback, double Until, Engine.Scene Scene);
}
