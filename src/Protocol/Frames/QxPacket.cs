using System.Buffers.Binary;

namespace Zell.Network;

/// <summary>What frames of both directions share: sizes, byte order and the scrambling of payloads.</summary>
public abstract class QxPacket
{
    public const bool useBigEndian = true;
    public const int s_uHeaderLen = 5;
    public const int s_nVerifyDataLen = 13;
    public const int s_MaxBuffSize = 262144;
    public const int SOCKX_BUFFSIZE = 1460;

    /// <summary>The bits that move one place up, and those that move one place down.</summary>
    public const byte bitMask1 = 0b01010101;
    public const byte bitMask2 = 0b10101010;

    const int KeyMultiplier = 214013;
    const int KeyAddend = 2531011;

    /// <summary>Steps the key of one direction; each packet takes one step and uses the new key.</summary>
    public static int NextEncKey(int key) => unchecked(key * KeyMultiplier + KeyAddend);

    public static void Encrypt(byte[] destination, int nDesStartIdx, byte[] source, int nSrcStartIdx, int nLen, int key)
    {
        int length = Math.Min(nLen, Math.Min(destination.Length - nDesStartIdx, source.Length - nSrcStartIdx));
        byte mask = (byte)key;
        for (int i = 0; i < length; i++)
            destination[nDesStartIdx + i] = (byte)(SwapBits(source[nSrcStartIdx + i]) ^ mask);
    }

    public static void Decrypt(byte[] destination, int nDesStartIdx, int nLen, int key)
    {
        byte mask = (byte)key;
        foreach (ref byte value in destination.AsSpan(nDesStartIdx, Math.Min(nLen, destination.Length - nDesStartIdx)))
            value = SwapBits((byte)(value ^ mask));
    }

    public static int DecodeINT(byte[] bytes, int index) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(index));

    public static short DecodeSHORT(byte[] bytes, int index) => BinaryPrimitives.ReadInt16BigEndian(bytes.AsSpan(index));

    /// <summary>Makes a buffer as large as needed by doubling it, and keeps its contents.</summary>
    public static void Enlarge(ref byte[] buffer, int size)
    {
        int length = buffer.Length;
        while (length < size)
            length *= 2;
        if (length > buffer.Length)
            Array.Resize(ref buffer, length);
    }

    /// <summary>Swaps neighbouring bits, which is its own inverse.</summary>
    static byte SwapBits(byte value) => (byte)((value & bitMask1) << 1 | (value & bitMask2) >> 1);
}
