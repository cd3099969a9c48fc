using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Shows the battery of a device that has one, and how long the way to the servers takes.</summary>
public sealed class MobileState : INUICtrlMsg
{
    const float BatteryInterval = 60;
    const int MostSamples = 8;

    /// <summary>How much of the ground lies under the battery.</summary>
    const float BatteryRoom = 36;

    /// <summary>Turns the seconds there and back into the milliseconds of one way.</summary>
    const float OneWay = 500;

    static readonly (string Icon, int Most, Color Color)[] levels =
    [
        ("HighSignal", 100, new(0.29f, 1, 0.49f)),
        ("MiddleSignal", 200, new(1, 0.62f, 0.01f)),
        ("LowSignal", int.MaxValue, new(1, 0.04f, 0.04f)),
    ];

    readonly Sprite _BatteryFill;
    readonly Label _SignalLabel;
    readonly Sprite[] _SignalIcon;
    readonly Queue<int> _qSignal = [];
    float _BatteryTimeDelta = BatteryInterval;
    int _PrevNetDelay = -1;
    int sum;

    public MobileState(SceneObject root)
    {
        _BatteryFill = root.Find<Sprite>("BatteryFill");
        _SignalLabel = root.Find<Label>("SignalLabel");
        _SignalIcon = [.. levels.Select(level => root.Find<Sprite>(level.Icon))];
        var hasBattery = Device.Current.Battery() >= 0;
        root.Find("Battery")!.SetActive(hasBattery);
        _BatteryFill.Object.SetActive(hasBattery);
        root.Find<Sprite>("Ground").Width -= hasBattery ? 0 : BatteryRoom;
        foreach (var part in (ReadOnlySpan<Widget>)[_SignalLabel, .. _SignalIcon])
            part.Transform.LocalPosition -= hasBattery ? BatteryRoom * Vector3.UnitX : Vector3.Zero;
    }

    /// <summary>From 0 to 1; a device without a battery is full.</summary>
    public static float GetBatteryPercent() => Device.Current.Battery() is >= 0 and var level ? level : 1;

    public void ProcessMsg(UIMsg msg)
    {
    }

    public void OnUpdate()
    {
        _BatteryTimeDelta += Time.Delta;
        if (_BatteryTimeDelta > BatteryInterval)
        {
            _BatteryTimeDelta -= BatteryInterval;
            _BatteryFill.Fill = GetBatteryPercent();
        }

        if (NetworkManager.Instance is { IsInitialized: true } network)
            AddSample((int)(network.SignalTime * OneWay));
    }

    /// <param name="netDelay">In milliseconds.</param>
    public void UpdateSignal(int netDelay)
    {
        var shown = Array.FindIndex(levels, level => netDelay <= level.Most);
        for (var i = 0; i < levels.Length; i++)
            _SignalIcon[i].Object.SetActive(i == shown);
        _SignalIcon[shown].Color = _SignalLabel.Color = levels[shown].Color;
        _SignalLabel.Text = $"{netDelay}ms";
    }

    void AddSample(int delay)
    {
        if (delay == _PrevNetDelay)
            return;

        _PrevNetDelay = delay;
        _qSignal.Enqueue(delay);
        sum += delay - (_qSignal.Count > MostSamples ? _qSignal.Dequeue() : 0);
        UpdateSignal(sum / _qSignal.Count);
    }
}
