/*
 * Holds the protocol's messages to fixed bytes, names and numbers, so that a schema change that
 * would break peers or built tables fails here. The wire tests compare serialized messages with
 * hex written by hand, while others walk the schemas' descriptors or follow MessageRegistry from
 * an id to its container field. The last two give damaged bytes to TableFile.Parse, which must
 * answer with InvalidDataException.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.Protocol.Tests;

public class SchemaTests
{
    /// <summary>
    /// A tag is the field number times 8 plus the wire type, written as a varint: A206 is 0x22 + 6
    /// * 128 = 802, so field 100 with a length, and the 00 after it keeps an empty message present.
    /// Award and CSDTItem hold equal values, but Para and InstanceId have the numbers 3 and 4 in
    /// one and 4 and 3 in the other.
    /// </summary>
    public static TheoryData<string, IMessage> Encodings => new()
    {
        { "", new CSReqBody() },
        { "080110102007", new CSHead { MsgId = CSMsgID.REQ_HEART, BodyLen = 16, ServerId = 7 } },
        { "08B817", new CSHead { MsgId = (CSMsgID)3000 } },
        { "0805A20600", new CSReqBody { RemoveExpireItem = new(), Seq = 5 } },
        { "08011002" + "1A0103" + "2004", new Award { Id = 1, Count = 2, Para = { 3 }, InstanceId = 4 } },
        { "08011002" + "1804" + "220103", new CSDTItem { Id = 1, Count = 2, Para = { 3 }, InstanceId = 4 } },
        { "10031A00", new SeqData { Type = SEQTYPE.SEQTYPE_LOCK_SHOP, LockShop = new() } },
        { "120141", new CSReqPlayersStatusInfo { Ids = { "A" } } },
        { "0A050A01411001", new CSNtfFollowList { Follows = { ["A"] = true } } },
        { "EA05030A0141", new CSReqBody { AddBlacklist = new() { Id = "A" } } },
        { "0A0408011864", new CupInfo { Datas = { new CupData { Cup = 1, Score = 100 } } } },
    };

    [Theory]
    [MemberData(nameof(Encodings))]
    public void MessagesHaveTheirWireForm(string hex, IMessage message)
    {
        Assert.Equal(hex, Convert.ToHexString(message.ToByteArray()));
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Convert.FromHexString(hex)));
    }

    [Fact]
    public void UnknownFieldsAreDroppedByParsingAndByMerging()
    {
        // F80107 is field 31 with value 7. 1200 has BodyLen's number, 2, but announces a length
        // instead of a varint, so a known number in the wrong form must vanish too.
        byte[] bytes = Convert.FromHexString("0801" + "F80107" + "1200");
        var merged = new CSHead();
        merged.MergeFrom(bytes);

        Assert.Equal("0801", Convert.ToHexString(merged.ToByteArray()));
        Assert.Equal(new CSHead { MsgId = CSMsgID.REQ_HEART }, CSHead.Parser.ParseFrom(bytes));
    }

    [Fact]
    public void EnumeratorsAreSpelledAsInTheSchema()
    {
        foreach (EnumDescriptor type in CommonReflection.Descriptor.EnumTypes.Concat(CsprotocolReflection.Descriptor.EnumTypes))
        {
            Assert.All(type.Values, value => Assert.Equal(value.Name, Enum.GetName(type.ClrType, value.Number)));
        }
    }

    [Fact]
    public void EveryContainerFieldButOneHasAnId()
    {
        IEnumerable<FieldDescriptor> fields = new[] { CSReqBody.Descriptor, CSRspBody.Descriptor, CSNtfBody.Descriptor }
            .SelectMany(container => container.Fields.InFieldNumberOrder())
            .Where(field => field.FieldType == FieldType.Message && field.Name != "RemoveEggs");

        // Ids without a field give null, which OfType drops, and Distinct lets several ids share a
        // field.
        Assert.Equal(
            fields.Select(field => field.FullName).Order(),
            MessageRegistry.Ids.Select(id => MessageRegistry.FieldOf(id)?.FullName).OfType<string>().Distinct().Order());
    }

    /// <summary>
    /// New ones may come; they get a line in schema.txt when a release has them. A removed one would leave its number to be used again,
    /// for something else.
    /// </summary>
    [Fact]
    public void NumbersAndTypesStayThoseThatPeersAndTablesWereBuiltWith()
    {
        FileDescriptor[] schemas = [CommonReflection.Descriptor, CsprotocolReflection.Descriptor, ResReflection.Descriptor];
        var present = schemas.SelectMany(schema => Describe(schema.MessageTypes, schema.EnumTypes)).ToDictionary();

        // Looks up just the names in the file, so new ones pass and a renamed one counts as
        // missing. After the colon comes the number of an enumerator, or the number and type of a
        // field.
        IEnumerable<string> changes =
            from line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "schema.txt"))
            let known = line.Split(": ")
            let now = present.GetValueOrDefault(known[0], "missing")
            where now != known[1]
            select $"{line}, and is now {now}";
        Assert.True(!changes.Any(), string.Join('\n', changes.Prepend("These must stay as they were:")));

        static IEnumerable<KeyValuePair<string, string>> Describe(IList<MessageDescriptor> messages, IList<EnumDescriptor> enums) =>
        [
            .. enums.SelectMany(type => type.Values).Select(value => KeyValuePair.Create(value.FullName, $"{value.Number}")),
            .. messages.SelectMany(message => message.Fields.InFieldNumberOrder())
                .Select(field => KeyValuePair.Create(field.FullName, $"{field.FieldNumber} {TypeOf(field)}")),
            .. messages.SelectMany(message => Describe(message.NestedTypes, message.EnumTypes)),
        ];

        static string TypeOf(FieldDescriptor field) => (field.IsRepeated ? "repeated " : "")
            + (field.ToProto().TypeName is { Length: > 0 } type ? type[1..] : field.FieldType.ToString().ToLowerInvariant());
    }

    [Fact]
    public void OnlyMailsTravelAsAList() =>
        Assert.Equal([CSMsgID.NTF_MAILS], MessageRegistry.Ids.Where(id => MessageRegistry.FieldOf(id) is { IsRepeated: true }));

    [Theory]
    [InlineData(CSMsgID.REQ_REJECT_JOIN_TEAM, 54)]
    [InlineData(CSMsgID.REQ_REPORT_PAY_RESPONSE, 53)]
    [InlineData(CSMsgID.NTF_NEW_PVP_HISTORY, 53)]
    [InlineData(CSMsgID.REQ_LEAVE_TEAM, null)]
    [InlineData((CSMsgID)(-1), null)]
    public void IdsFindTheirField(CSMsgID id, int? number) => Assert.Equal(number, MessageRegistry.FieldOf(id)?.FieldNumber);

    /// <summary>
    /// In order: a length of 5 with nothing behind it, a length of 2^31 - 1, one of 2^32 - 1 that
    /// is negative as an int, a varint whose bytes all announce another, a huge length in field 15,
    /// and the tag 0, which is invalid.
    /// </summary>
    [Theory]
    [InlineData("0A05")]
    [InlineData("0AFFFFFFFF07")]
    [InlineData("0AFFFFFFFF0F")]
    [InlineData("08FFFFFFFFFFFFFFFFFFFFFF")]
    [InlineData("7AFFFFFFFF07")]
    [InlineData("00")]
    public void DamagedTablesAreRefusedWithoutLargeAllocation(string hex)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        InvalidDataException error =
            Assert.Throws<InvalidDataException>(() => TableFile.Parse<CupInfo>(Convert.FromHexString(hex), "cupinfo.bin"));

        Assert.Contains("cupinfo.bin", error.Message);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    /// <summary>
    /// 0x7B opens a group in field 15, so this nests 100,000 deep. Recursion without a limit would
    /// overflow the stack, which .NET cannot catch, and end the whole test run.
    /// </summary>
    [Fact]
    public void EndlessNestingIsRefused() =>
        Assert.Throws<InvalidDataException>(() => TableFile.Parse<CupInfo>(Enumerable.Repeat((byte)0x7B, 100_000).ToArray(), "deep"));
}
