using Engine;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Lets a guest hear and see of the late who call on his host what that one does: their music, the marks at the edge of the screen, and what is said of
/// him who comes last.
/// </summary>
public sealed class HostsNight
{
    const string Music = "wave", Knock = "Sound/callers";
    const int FramesBetweenLooks = 10;

    /// <summary>Who comes last, and whether he stood there and waited when the guest last saw him.</summary>
    (int Srl, bool Waits) last;
    bool isHeard, hasMet;

    public static HostsNight Current => World.Current.Get<HostsNight>();

    /// <summary>The late are where the player is a guest.</summary>
    public bool IsOn => AreThere && NetData.Instance.MainPlayerData is { IsFriendHome: true };

    /// <summary>The server says that they are at the home which the player has last visited, though nobody may be in sight.</summary>
    public bool AreThere { get; set; }

    /// <summary>How many of them are to be seen.</summary>
    public int Count { get; private set; }

    /// <summary>Some have come, and nobody is to be seen any more but those who let the others go first.</summary>
    public bool IsQuiet { get; private set; }

    public void Update()
    {
        if (Time.Frame % FramesBetweenLooks != 0)
            return;

        Count = 0;
        if (NetData.Instance.MainPlayerData is { IsFriendHome: true })
            Look();
        if (IsOn == isHeard)
            return;

        hasMet = false;
        isHeard = IsOn;
        if (isHeard)
            Begin();
        else
            SceneBGMPlayer.Instance.StopEventBGM(Music);
    }

    void Look()
    {
        MonsterComponent? greatest = null;
        var isQuiet = true;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not MonsterComponent { IsAlive: true, IsLedByHost: true, myProperty.CsvGenerator: { iListClanDamage.Count: > 0 } kind } late)
                continue;

            Count++;
            isQuiet &= late.AwaitsTurn;
            if (LocalData.Instance.ZWaveParam.Last.Contains(kind.iID))
                greatest = late;
        }

        hasMet |= !isQuiet;
        IsQuiet = hasMet && isQuiet;
        if (greatest is not null && last != (greatest.Srl, greatest.AwaitsTurn) && !(greatest.AwaitsTurn && (Count > 1 || Danger.Current.IsNear)))
            Tell(greatest);
    }

    /// <summary>He who comes last stands there alone, or comes on.</summary>
    void Tell(MonsterComponent late)
    {
        last = (late.Srl, late.AwaitsTurn);
        var texts = LocalData.Instance;
        var kind = late.myProperty!.CsvGenerator!.iID;
        if (!late.AwaitsTurn)
        {
            Post(UIMsg.MsgCode.ShowTipMsg, texts.GetString($"txt_wave_last_{kind}"), true);
            UISound.Play($"Sound/last{kind}");
        }
        else if (SceneUnitContainer.MainPlayer is { Position: var here })
        {
            var way = texts.GetString($"txt_turn_way_{Compass.WayTowards(late.Position - here)}");
            Post(UIMsg.MsgCode.ShowTipMsg, texts.Format($"txt_wave_quiet_{kind}", way), true);
        }
    }

    static void Begin()
    {
        Post(UIMsg.MsgCode.ShowMonsterMarkers);
        SceneBGMPlayer.Instance.PlayEventBGM(Music);
        UISound.Play(Knock);
    }
}
