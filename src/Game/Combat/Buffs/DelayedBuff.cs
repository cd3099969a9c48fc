using System.Numerics;
using CSV;

namespace Zell.Character;

/// <summary>A buff that waits for a game time.</summary>
public sealed record DelayedBuff(CSVBuffConfig CfgData, bool IsEndure, int AddUnitSrl, Vector3 BulletCenter, double StartTime);
