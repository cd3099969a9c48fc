using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A place that is on the world map for a limited time.</summary>
public sealed class RandomMapProperty
{
    /// <summary>Seconds for which a place counts as new.</summary>
    public const int NeedShowTipsTime = 5;

    double mfDataUpdateTime;
    float mfPastTime;

    /// <param name="mapId">The map.</param>
    /// <param name="duration">Seconds for which it stays.</param>
    /// <param name="past">Seconds for which it has been there.</param>
    /// <param name="posList">Its x and z; anything else leaves it where the table puts it.</param>
    public RandomMapProperty(int mapId, int duration, int past, List<float> posList)
    {
        MapId = mapId;
        DurationTime = duration;
        RefreshPastTime(past);
        if (posList is [var x, var z])
            StartPos = new Vector3(x, 0, z);
        else if (LocalData.Instance.MapConfig.TryGetValue(mapId, out var map))
        {
            StartPos = Scene.MainMapSceneContainer.PlaceOf(map);
            Angle = map.fangle;
        }
        else
            MyLog.LogError($"创建RandomMapProperty时MapConfig中不存在此数据={mapId}");
    }

    public int MapId { get; }

    public int DurationTime { get; }

    public Vector3 StartPos { get; }

    public float Angle { get; }

    public int PastTime => (int)Math.Ceiling(mfPastTime + (Time.Real - mfDataUpdateTime));

    public int RemainTime => Math.Max(0, DurationTime - Math.Max(0, PastTime));

    public bool IsNeedShowTips => PastTime < NeedShowTipsTime;

    public void RefreshPastTime(int past)
    {
        mfPastTime = past;
        mfDataUpdateTime = Time.Real;
    }
}
