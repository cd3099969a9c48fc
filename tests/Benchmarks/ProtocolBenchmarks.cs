/*
 * Times writing and reading of one sample message with MessageCodec and with Google.Protobuf.
 * Setup encodes the sample once, and both readers then parse those same bytes, while the reference
 * writer serializes the object that was parsed from them.
 */
using BenchmarkDotNet.Attributes;
using Game.ServerCore.pb;
using Google.Protobuf;
using Zell.Network;

namespace Benchmarks;

/// <summary>The largest message, a player's whole state, beside the usual library for the same encoding.</summary>
[MemoryDiagnoser, MinColumn]
public class ProtocolBenchmarks
{
    readonly ProtoEnterMapResponse message = ProtocolSample.Make();
    byte[] bytes = [];
    Valley.ProtoEnterMapResponse reference = new();

    [GlobalSetup]
    public void Encode()
    {
        bytes = MessageCodec.Encode(message);
        reference = Valley.ProtoEnterMapResponse.Parser.ParseFrom(bytes);
        // Each pair of benchmarks compares like with like only if both libraries write identical
        // bytes, so a difference stops the run before anything is timed.
        if (!reference.ToByteArray().AsSpan().SequenceEqual(bytes))
            throw new InvalidOperationException("The two libraries don't write the same bytes");
        Console.WriteLine($"The message has {bytes.Length} bytes");
    }

    [Benchmark]
    public byte[] Write() => MessageCodec.Encode(message);

    [Benchmark]
    public byte[] WriteReference() => reference.ToByteArray();

    [Benchmark]
    public object Read() => MessageCodec.Decode<ProtoEnterMapResponse>(bytes);

    [Benchmark]
    public object ReadReference() => Valley.ProtoEnterMapResponse.Parser.ParseFrom(bytes);
}
