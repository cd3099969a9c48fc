using System.Numerics;
using CSV;
using Engine;
using Zell.Character;

namespace Zell.GameData;

/// <summary>What friendly survivors do on each map when guide steps start or end.</summary>
public sealed class ActorEvents
{
    public const int TriggerTGuideStart = 1;
    public const int TriggerTGuideEnd = 2;

    public const int ActionAppear = 1;
    public const int ActionDisappear = 2;
    public const int ActionMoveTo = 3;
    public const int ActionSpeak = 4;

    readonly Dictionary<int, List<CSVActorEvent>> mMapActorEvts = [];
    readonly Dictionary<int, CSVActorEvent> mAllActorEvts = [];
    readonly Dictionary<int, InitParameter> mActionParameters = [];

    public void Append(CSVActorEvent data)
    {
        mMapActorEvts.ListOf(data.iMapID).Add(data);
        mAllActorEvts.TryAdd(data.iID, data);
        if (data.iAction is ActionAppear or ActionMoveTo)
            mActionParameters.TryAdd(data.iID, new(data.sActionParam));
    }

    public CSVActorEvent? Get(int id) => mAllActorEvts.GetValueOrDefault(id);

    /// <summary>The events of a map, or null when it has none.</summary>
    public List<CSVActorEvent>? GetList(int mapId) => mMapActorEvts.GetValueOrDefault(mapId);

    public InitParameter? GetInitParameter(int id) => mActionParameters.GetValueOrDefault(id);

    /// <summary>Where somebody appears or walks to, and the way they face there.</summary>
    public sealed class InitParameter
    {
        /// <param name="text">x, z and an angle in degrees, like "12.5#-3#90". Anything else is the middle of the map.</param>
        public InitParameter(string text)
        {
            if (text.Split('#') is not [var first, var second, var third, ..]
                || !Numbers.TryFloat(first, out var x) || !Numbers.TryFloat(second, out var z) || !Numbers.TryFloat(third, out var yaw))
                return;

            Pos = new(x, 0, z);
            Rot = Rotation.Yaw(yaw);
        }

        public Vector3 Pos { get; set; }

        public Quaternion Rot { get; set; } = Quaternion.Identity;
    }
}
