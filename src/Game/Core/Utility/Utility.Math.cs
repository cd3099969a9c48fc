using System.Numerics;
using Zell.Utils;

namespace Zell.Character;

partial class Utility
{
    /// <summary>Arithmetic of large whole numbers.</summary>
    public static class Math
    {
        public static long Clamp(long value, long min, long max)
        {
            if (min < max)
                return System.Math.Clamp(value, min, max);

            MyLog.LogError($"Utility.Math.Clamp Error, min>=max: min:{min}, max={max}");
            return value;
        }

        public static long Min(long lhs, long rhs) => System.Math.Min(lhs, rhs);

        public static long Lerp(long a, long b, float t) => a + (long)((b - a) * t);

        public static float Distance(Vector3 pos1, Vector3 pos2) => Vector3.Distance(pos1, pos2);
    }
}
