using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Zell.Utils;

namespace Zell.Character;

partial class Utility
{
    /// <summary>Turns values and texts into bytes and back, in the machine's byte order, and pixels into lengths.</summary>
    public static class Converter
    {
        const float InchesToCentimeters = 2.54f;
        const float CentimetersToInches = 1 / InchesToCentimeters;

        [ThreadStatic] static float screenDpi;

        public static bool IsLittleEndian => BitConverter.IsLittleEndian;

        /// <summary>Dots an inch; 0 until somebody sets it.</summary>
        public static float ScreenDpi
        {
            get => screenDpi;
            set => screenDpi = value;
        }

        public static float GetCentimetersFromPixels(float pixels) => InchesToCentimeters * pixels / KnownDpi();

        public static float GetPixelsFromCentimeters(float centimeters) => CentimetersToInches * centimeters * KnownDpi();

        public static float GetInchesFromPixels(float pixels) => pixels / KnownDpi();

        public static float GetPixelsFromInches(float inches) => inches * KnownDpi();

        public static byte[] GetBytes<T>(T value) where T : unmanaged => MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)).ToArray();

        public static void GetBytes<T>(T value, byte[] buffer, int startIndex = 0) where T : unmanaged
        {
            if (buffer is null)
                MyLog.LogError("Buffer is invalid.");
            else if (startIndex < 0 || startIndex > buffer.Length - Unsafe.SizeOf<T>())
                MyLog.LogError("Start index is invalid.");
            else
                MemoryMarshal.Write(buffer.AsSpan(startIndex), in value);
        }

        public static bool GetBoolean(byte[] value, int startIndex = 0) => value[startIndex] != 0;

        public static char GetChar(byte[] value, int startIndex = 0) => Read<char>(value, startIndex);

        public static short GetInt16(byte[] value, int startIndex = 0) => Read<short>(value, startIndex);

        public static ushort GetUInt16(byte[] value, int startIndex = 0) => Read<ushort>(value, startIndex);

        public static int GetInt32(byte[] value, int startIndex = 0) => Read<int>(value, startIndex);

        public static uint GetUInt32(byte[] value, int startIndex = 0) => Read<uint>(value, startIndex);

        public static long GetInt64(byte[] value, int startIndex = 0) => Read<long>(value, startIndex);

        public static ulong GetUInt64(byte[] value, int startIndex = 0) => Read<ulong>(value, startIndex);

        public static float GetSingle(byte[] value, int startIndex = 0) => Read<float>(value, startIndex);

        public static double GetDouble(byte[] value, int startIndex = 0) => Read<double>(value, startIndex);

        public static byte[] GetBytes(string value) => GetBytes(value, Encoding.UTF8);

        public static byte[] GetBytes(string value, Encoding encoding) => Known(encoding).GetBytes(Known(value));

        public static int GetBytes(string value, byte[] buffer, int startIndex = 0) => GetBytes(value, Encoding.UTF8, buffer, startIndex);

        public static int GetBytes(string value, Encoding encoding, byte[] buffer, int startIndex = 0) =>
            Known(encoding).GetBytes(Known(value), 0, value.Length, buffer, startIndex);

        public static string GetString(byte[] value) => GetString(value, Encoding.UTF8);

        public static string GetString(byte[] value, Encoding encoding) => Known(encoding).GetString(Known(value));

        public static string GetString(byte[] value, int startIndex, int length) => GetString(value, startIndex, length, Encoding.UTF8);

        public static string GetString(byte[] value, int startIndex, int length, Encoding encoding) =>
            Known(encoding).GetString(Known(value), startIndex, length);

        static T Read<T>(byte[] value, int startIndex) where T : unmanaged => MemoryMarshal.Read<T>(value.AsSpan(startIndex));

        static T Known<T>(T? value) where T : class =>
            value ?? throw Invalid(typeof(T) == typeof(Encoding) ? "Encoding is invalid." : "Value is invalid.");

        static ArgumentException Invalid(string message)
        {
            MyLog.LogError(message);
            return new ArgumentException(message);
        }

        static float KnownDpi()
        {
            if (screenDpi <= 0)
                MyLog.LogError("You must set screen DPI first.");
            return screenDpi;
        }
    }
}
