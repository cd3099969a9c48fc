/*
 * Pins down the byte format of messages, in both directions and for broken input. Samples supplies
 * filled messages for the round trip, while the tables hold bytes worked out by hand. Keys are the
 * field number times 8 plus the wire type, so 08 is field 1 as a number and 12 is field 2 with a
 * length.
 */
using System.Numerics;
using Game.ServerCore.pb;
using Zell.Network;

namespace Protocol.Tests;

public class MessageTests
{
    [Fact]
    public void EveryMessageSurvivesTheWire()
    {
        foreach (var type in Samples.MessageTypes)
        {
            var sent = Samples.Make(type);
            var received = (ProtoMessage)Activator.CreateInstance(type)!;
            MessageCodec.Fill(received, MessageCodec.Encode(sent));
            Assert.Equal(Samples.Describe(sent), Samples.Describe(received));
        }
        // Without any types the loop above would pass without testing anything.
        Assert.NotEmpty(Samples.MessageTypes);
    }

    /// <summary>
    /// The spaces only group the bytes and are removed before comparing. In "0A03 08AC02", field 1
    /// is a record of 3 bytes, whose own field 1 holds 300, written as AC 02 with the low seven
    /// bits first.
    /// </summary>
    public static TheoryData<string, ProtoMessage, string> Encodings => new()
    {
        { "no fields", new ProtoLoginTicketRequest(), "" },
        { "required fields are written when 0, texts without a value as empty ones", new ProtoLoginTicketUpdateRequest(), "08001200" },
        { "optional fields at their defaults are left out", new C2SGetAdvertisementReward { id = 5 }, "0805" },
        { "a negative int32 takes ten bytes", new C2SGetAdvertisementReward { id = 5, type = -1 }, "080520FFFFFFFFFFFFFFFFFF01" },
        { "a default other than 0 makes 0 worth writing", new ProtoHomeCarPart { position = 1, durability = 0 }, "080118002000" },
        { "lists are never packed", new PBRandomGameMap { pos = { 1, 2 } }, "080015 0000803F 1500000040 18002000" },
        { "an empty list writes nothing", new ProtoZombieWaveEndRequest(), "" },
        { "fields go out by number", (Dir)new Vector3(1, 2, 3), "0D0000803F 1500004040 1D00000040" },
        { "records carry their length", new C2SUdpSendFightAction { operation = new() { skillId = 300 } }, "0A03 08AC02" },
        { "an absent record is left out", new C2SUdpSendFightAction(), "" },
        { "an enumeration is a number", new UdpKickOutNoti { msgCode = UdpKickoutMsgCode.GuildEvtDone }, "0802" },
    };

    [Theory]
    [MemberData(nameof(Encodings))]
    public void BytesFollowTheEncodingRules(string rule, ProtoMessage message, string bytes)
    {
        string written = Convert.ToHexString(MessageCodec.Encode(message));
        Assert.True(bytes.Replace(" ", "") == written, $"{rule}: {written}");
    }

    [Fact]
    public void UnknownFieldsComeBackWhenTheMessageIsSentOn()
    {
        // Behind pingCode come fields 1000 to 1003, one each as number, length with bytes, 32 bits
        // and 64 bits, so that every way of keeping an unknown field is used.
        byte[] body = Convert.FromHexString("0801" + "C03E07" + "CA3E024142" + "D53E00000000" + "D93E0000000000000000");
        var message = MessageCodec.Decode<ProtoLobbyPingRequest>(body);
        Assert.Equal(1, message.pingCode);
        Assert.Equal(body, MessageCodec.Encode(message));
    }

    /// <summary>
    /// Lists are written one value at a time, but the reader must also accept several values under
    /// one length.
    /// </summary>
    [Theory]
    [InlineData("packed list", "0A020102", 2)]
    [InlineData("single values", "08010802", 2)]
    [InlineData("empty packed list", "0A00", 0)]
    public void ListsOfNumbersAreReadInBothForms(string form, string body, int count) =>
        Assert.True(count == MessageCodec.Decode<ProtoZombieWaveEndRequest>(Convert.FromHexString(body)).builds.Count, form);

    /// <summary>
    /// Field 1 of this message is a number and field 2 a text. Field 995 opens a group, and field
    /// 1003 promises eight bytes but brings one.
    /// </summary>
    [Theory]
    [InlineData("cut number", "08FF")]
    [InlineData("number of eleven bytes", "08FFFFFFFFFFFFFFFFFFFF01")]
    [InlineData("length beyond the end", "1205AA")]
    [InlineData("length beyond an int", "12FFFFFFFF7F")]
    [InlineData("known field of another type", "0D00000000")]
    [InlineData("field number 0", "00")]
    [InlineData("group", "9B3E")]
    [InlineData("cut unknown field", "D93E00")]
    public void BrokenBodiesAreRefused(string fault, string body)
    {
        var error = Record.Exception(() => MessageCodec.Decode<ProtoLoginTicketUpdateRequest>(Convert.FromHexString(body)));
        Assert.True(error is ProtocolException { Code: 0 }, $"{fault}: {error}");
    }

    /// <summary>
    /// The record is 2 bytes long and begins a four-byte float. Enough bytes follow in the body,
    /// but they lie outside the record and must not be used.
    /// </summary>
    [Fact]
    public void RecordsCannotReadBeyondTheirEnd() =>
        Assert.Throws<ProtocolException>(() => MessageCodec.Decode<C2SUdpCheckMove>(Convert.FromHexString("0A020D00000000")));

    [Fact]
    public void PooledMessagesKeepTheirRecordsButNoValues()
    {
        var hit = Samples.Make<C2SUdpHitTarget>();
        var targets = hit.aimfighter;
        hit.Clear();
        Assert.Same(targets, hit.aimfighter);
        // Both inner records are still written because they exist, with each of their values back
        // at 0.
        Assert.Equal("10001800" + "220F0D0000000015000000001D00000000" + "2A0408001000", Convert.ToHexString(MessageCodec.Encode(hit)));

        var action = new C2SUdpSendFightAction();
        action.Clear();
        // Clear empties records that are there but doesn't create missing ones.
        Assert.Null(action.operation);
    }

    [Fact]
    public void PositionsAndDirectionsAreVectors()
    {
        Assert.Equal(new Vector3(1, 2, 3), (Vector3)(Pos)new Vector3(1, 2, 3));
        Assert.Equal(new Vector3(1, 2, 3), (Vector3)(Dir)new Vector3(1, 2, 3));
        // An absent position converts to zero instead of throwing.
        Assert.Equal(Vector3.Zero, (Vector3)(Pos?)null);
    }

    [Theory]
    [InlineData(PBCMD.CMDProtoEnterGameResponse, true)]
    [InlineData(PBCMD.CMDS2CApplyEnterMap, true)]
    [InlineData(PBCMD.CMDProtoRechargeOrderResponse, true)]
    [InlineData(PBCMD.CMDProtoEnterMapResponse, false)]
    public void LogsCanTellWhichMessagesHoldSecrets(PBCMD id, bool secret) => Assert.Equal(secret, MessageCatalog.HoldsSecrets((int)id));
}
