/*
 * Passes game events to the analytics service, together with values that describe the player. Init
 * has to switch it on and give the service its key and address; Login then adds the shared values
 * of the account and role, and a callback for values that change during play. Shared values gather
 * in mSuperProp and reach the service through SetSuperProperties, while the tracking methods ask
 * Takes first and drop what it refuses.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace SDK;

/// <summary>Tells the analytics service what happens in the game. While that is off, every call is skipped.</summary>
public sealed class ShuShuSDKMgr : Singleton<ShuShuSDKMgr>
{
    readonly Dictionary<string, object> mSuperProp = [];
    bool mSDKOpen;

    static AnalyticsService Service => AnalyticsService.Current;

    /// <summary>Makes the object that stands for the service in the scene.</summary>
    public static SceneObject CreateGo(SceneObject? parent) => new("Analytics", parent.OrNull());

    public static string GetIP() => Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault()?.ToString() ?? "";

    public void Init(bool isOpen)
    {
        // Set before the rest, because ClearSuperProperties below ends in SetSuperProperties,
        // which returns early while this is false.
        mSDKOpen = isOpen;
        if (!isOpen)
            return;

        var config = World.Current.Get<PlatformConfig>();
        Service.AppId = config.AnalyticsAppId;
        Service.ServerUrl = config.AnalyticsUrl;
        ClearSuperProperties();
    }

    /// <summary>The player has entered a map.</summary>
    public void Login()
    {
        var state = NetData.Instance;
        if (!mSDKOpen || state.MainPlayerData is not { } player)
            return;

        // The offset is server time minus local time: a server at 10:05 and a local clock at 10:00
        // give plus five minutes. Without a server time the former offset stays.
        if (state.ServerTime is { } time)
            Service.ClockOffset = time.CurrentTime - World.Current.Clock.LocalNow;
        SetSuperProperties(new()
        {
            ["account_id"] = state.LoginInfo?.AccName ?? "",
            ["server_id"] = Numbers.IntOrZero(LocalData.Instance.DefaultSvrId),
            ["role_id"] = player.PlayerId.ToString(CultureInfo.InvariantCulture),
            ["role_name"] = player.Name,
            ["role_gender"] = player.RoleType,
        });
        // The method stays bound to this one DynamicProp, so its calls refill the same dictionary.
        Service.Dynamic = new DynamicProp().GetDynamicSuperProperties;
    }

    /// <summary>
    /// mSDKOpen stays as it is, so later events still pass Takes but come without the shared
    /// account and role values.
    /// </summary>
    public void Logout() => ClearSuperProperties();

    public void Dispose() => Logout();

    public void Track(string name)
    {
        if (Takes(name))
            Service.Track(name, []);
    }

    /// <summary>
    /// Null values drop the event here, whereas the overload without values sends the name with an
    /// empty set.
    /// </summary>
    public void Track(string name, Dictionary<string, object>? props)
    {
        if (Takes(name) && props is not null)
            Service.Track(name, props);
    }

    /// <summary>The next event of that name tells how long it took.</summary>
    public void TimeEvent(string name)
    {
        if (Takes(name))
            Service.Begin(name);
    }

    public void FirstEventTrack(string name, Dictionary<string, object>? props)
    {
        if (Takes(name) && props is not null)
            Service.TrackFirst(name, props);
    }

    /// <summary>
    /// The one difference from OverWritableEventTrack is merges, true here and false there; eventId
    /// is handed on unchanged in both.
    /// </summary>
    public void UpdatableEventTrack(string name, Dictionary<string, object>? props, string eventId)
    {
        if (Takes(name) && props is not null)
            Service.TrackAgain(name, props, eventId, merges: true);
    }

    public void OverWritableEventTrack(string name, Dictionary<string, object>? props, string eventId)
    {
        if (Takes(name) && props is not null)
            Service.TrackAgain(name, props, eventId, merges: false);
    }

    /// <summary>Adds to what every event carries.</summary>
    public void SetSuperProperties(Dictionary<string, object>? prop)
    {
        if (!mSDKOpen || prop is null)
            return;

        // Names already present get the new value and the others stay: a=1, b=2 followed by b=3
        // leaves a=1, b=3.
        foreach (var (name, value) in prop)
            mSuperProp[name] = value;
        Service.Shared = new(mSuperProp);
    }

    public void SetSuperProp(string name, object value)
    {
        if (Takes(name))
            SetSuperProperties(new() { [name] = value });
    }

    public void ClearSuperProperties()
    {
        mSuperProp.Clear();
        // Adds no value, but hands the emptied set to the service, which would otherwise keep the
        // former one. While mSDKOpen is false the call returns before that.
        SetSuperProperties([]);
    }

    /// <summary>The service takes each event at once, so none ever waits.</summary>
    public void Flush()
    {
    }

    public string GetDistinctId() => Device.Current.Id;

    bool Takes(string name) => mSDKOpen && !string.IsNullOrWhiteSpace(name);

    /// <summary>How the player is at the moment of an event.</summary>
    public sealed class DynamicProp
    {
        readonly Dictionary<string, object> mProp = [];

        public Dictionary<string, object> GetDynamicSuperProperties()
        {
            // Without a player the dictionary comes back as the last call left it, or empty if no
            // call has filled it yet.
            if (NetData.Instance.MainPlayerData is not { } player)
                return mProp;

            mProp["level"] = player.Level;
            mProp["role_exp"] = player.CurExp;
            mProp["current_gold"] = player.GGold;
            mProp["brain_value"] = player.CurBrain;
            mProp["thirsty_value"] = player.CurThirsty;
            mProp["hunger_value"] = player.CurHunger;
            mProp["hP_value"] = player.CurHP;
            mProp["skill_point"] = player.CurPoint;
            return mProp;
        }
    }
}
