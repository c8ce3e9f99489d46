/*
 * Checks the framing of messages in both directions: Pack writes a frame, and FrameReader takes it
 * back from a queue of arrived bytes. A frame is one byte for the length of the head, the plain
 * head and the encrypted body. Sender and reader share one cryptor, so a test that changes its key
 * changes it for both. Frame and Encrypt build frames by hand where a test needs a damaged body
 * under a correct head.
 */
using System.Buffers;
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Protocol.Tests;

public sealed class FrameTests : IDisposable
{
    private readonly CsMsgCryptor _cryptor = new() { CryptKey = "0123456789abcdef"u8.ToArray() };
    private readonly Queue<byte> _arrived = [];
    private readonly FrameReader _reader;
    private int _dropped;

    public FrameTests()
    {
        _reader = new FrameReader(Receive, _cryptor);
        _reader.FrameDropped += _ => _dropped++;
    }

    public void Dispose() => _cryptor.Dispose();

    [Fact]
    public void AFrameIsLengthHeadAndBodyEncryptedWithTheKeyAsVector()
    {
        byte[] frame = Pack(new CSTcpMsg(CSMsgID.REQ_HEART) { Head = { ServerId = 7 }, Req = { Seq = 3 } });
        using var aes = Aes.Create();
        aes.Key = _cryptor.CryptKey;

        // The first byte says that 6 bytes of head follow. In them 1010 is the body length, 16
        // because two bytes are padded to a block, and 2007 is the server id.
        Assert.Equal("06080110102007", Convert.ToHexString(frame[..7]));
        Assert.Equal("0803", Convert.ToHexString(aes.DecryptCbc(frame[7..], aes.Key)));
    }

    /// <summary>
    /// Padding always adds at least a byte, so 15 bytes fill one block of 16 but 16 bytes need two.
    /// Compression begins at an encoded length of 100.
    /// </summary>
    [Theory]
    [InlineData(15, false, 16)]
    [InlineData(16, false, 32)]
    [InlineData(99, false, 112)]
    [InlineData(100, true, 48)]
    public void OnlyLongBodiesAreCompressed(int encodedLength, bool compressed, uint longestBody)
    {
        // The field's tag and its length take one byte each, hence two letters fewer.
        CSTcpMsg message = Answer(new string('a', encodedLength - 2));
        Arrive(Pack(message));

        Assert.Equal(compressed, message.Head.Compress);
        // Without compression both bounds are equal and demand the exact length; with it, only an
        // upper limit is set.
        Assert.InRange(message.Head.BodyLen, compressed ? 16 : longestBody, longestBody);
        Assert.Equal(message.Rsp, _reader.Read()!.Rsp);
    }

    [Fact]
    public void AFrameMayArriveByteByByte()
    {
        foreach (byte value in Pack(Answer("slow")))
        {
            // Checked before each byte, so even a frame that lacks only its last byte gives
            // nothing yet.
            Assert.Null(_reader.Read());
            Arrive([value]);
        }

        Assert.Equal("slow", _reader.Read()!.Rsp.ErrMsg);
    }

    [Fact]
    public void TheKeyMayChangeBetweenFramesThatArrivedTogether()
    {
        byte[] first = _cryptor.CryptKey;
        byte[] second = new byte[16];
        Arrive(Pack(Answer("one")));
        _cryptor.CryptKey = second;
        Arrive(Pack(Answer("two")));

        // Both frames wait already, so the reader must decrypt each only when it is asked for;
        // reading ahead would use the wrong key for the second.
        _cryptor.CryptKey = first;
        Assert.Equal("one", _reader.Read()!.Rsp.ErrMsg);
        _cryptor.CryptKey = second;
        Assert.Equal("two", _reader.Read()!.Rsp.ErrMsg);
    }

    [Fact]
    public void DamagedBodiesAreDroppedAndTheStreamGoesOn()
    {
        byte[] deflated = [.. Zlib.Compress(Answer(new string('a', 500)).Rsp.ToByteArray())];
        // Decrypts well, but announces a field of 127 bytes that do not follow.
        Arrive(Frame(Encrypt([0x1A, 0x7F])));
        // Not a whole number of 16-byte blocks.
        Arrive(Frame(new byte[15]));
        // Sixteen bytes encrypt to two blocks; without the second, the padding is missing.
        Arrive(Frame(Encrypt(new byte[16])[..16]));
        Arrive(Frame(Encrypt(deflated[..^5]), compressed: true));
        // Inflates to one byte more than the buffer for unpacking holds.
        Arrive(Frame(Encrypt([.. Zlib.Compress(new byte[CSTcpMsg.UnpackBufferLength + 1])]), compressed: true));
        // An empty body is valid and stands for a message without fields.
        Arrive(Frame([]));

        // A single Read passes over the five damaged frames and returns the sixth.
        Assert.Equal(new CSRspBody(), _reader.Read()!.Rsp);
        Assert.Equal(5, _dropped);
    }

    /// <summary>
    /// The first head ends inside a number, and the second announces a body of 4294967295 bytes.
    /// Unlike a bad body, a bad head leaves no way to tell where the next frame begins, so the
    /// reader throws.
    /// </summary>
    [Theory]
    [InlineData("0208FF")]
    [InlineData("0610FFFFFFFF0F")]
    public void ABrokenHeadEndsTheStream(string hex)
    {
        Arrive(Convert.FromHexString(hex));
        Assert.Throws<InvalidDataException>(_reader.Read);
    }

    [Fact]
    public void RandomBodiesNeverThrow()
    {
        var random = new Random(5);
        for (int i = 0; i < 3000; i++)
        {
            byte[] body = new byte[random.Next(1, 60)];
            random.NextBytes(body);
            // Every second body is marked as compressed, and half of those get a valid zlib
            // header, so that the random bytes reach the inflating itself.
            Arrive(Frame(Encrypt(i % 4 == 0 ? [0x78, 0x9C, .. body] : body), compressed: i % 2 == 0));
            _reader.Read();
            // Dropped or not, a frame must be taken from the stream completely.
            Assert.Empty(_arrived);
        }
    }

    /// <summary>
    /// The lengths must fall into the pool's size class that was used: 18 letters encode to 20
    /// bytes and a buffer of 32, 180 letters to 183 bytes and one of 256.
    /// </summary>
    [Theory]
    [InlineData(3, 32)]
    [InlineData(30, 256)]
    public void NoPlainTextStaysInSharedBuffers(int repeats, int packBufferLength)
    {
        byte[] frame = Pack(Answer(string.Concat(Enumerable.Repeat("secret", repeats))));
        AssertNextBufferIsClean(packBufferLength);

        var received = new CSTcpMsg();
        received.UnpackHead(frame.AsSpan(1, frame[0]));
        Assert.True(received.UnpackBody(frame.AsSpan(1 + frame[0]), _cryptor));
        AssertNextBufferIsClean(received.Head.Compress ? CSTcpMsg.UnpackBufferLength : (int)received.Head.BodyLen);

        // The shared pool tends to hand a thread the array that it gave back last, with its
        // content as it was left.
        static void AssertNextBufferIsClean(int length) => Assert.Equal(-1, ArrayPool<byte>.Shared.Rent(length).IndexOf("secret"u8));
    }

    [Fact]
    public void WhatCannotBeSentIsRefused()
    {
        Assert.Empty(Pack(new CSTcpMsg((CSMsgID)3000)));
        Assert.Throws<InvalidDataException>(() => Pack(Answer(new string('a', CSTcpMsg.PackBufferLength))));
        // AES itself would take 24 bytes, but the key also serves as the vector, which must have
        // 16.
        Assert.Throws<ArgumentException>(() => _cryptor.CryptKey = new byte[24]);
    }

    [Fact]
    public void EmptyDataHasAValidCompressedForm() => Assert.Equal(0, Zlib.Decompress(Zlib.Compress([]), new byte[1]));

    private static CSTcpMsg Answer(string text) => new(CSMsgID.RSP_LOGIN) { Rsp = { ErrMsg = text } };

    private static byte[] Frame(byte[] body, bool compressed = false)
    {
        byte[] head = new CSHead { MsgId = CSMsgID.RSP_LOGIN, BodyLen = (uint)body.Length, Compress = compressed }.ToByteArray();
        return [(byte)head.Length, .. head, .. body];
    }

    private byte[] Pack(CSTcpMsg message)
    {
        byte[] frame = new byte[CSTcpMsg.SendBufferSize];
        return frame[..message.Pack(frame, _cryptor)];
    }

    private byte[] Encrypt(byte[] plain)
    {
        byte[] cipher = new byte[CsMsgCryptor.EncryptedLength(plain.Length)];
        _cryptor.Encrypt(plain, cipher);
        return cipher;
    }

    private void Arrive(byte[] bytes) => Array.ForEach(bytes, _arrived.Enqueue);

    /// <summary>
    /// Gives one byte at a call, however much is asked for; 0 means that nothing has arrived yet.
    /// </summary>
    private int Receive(Span<byte> buffer) => _arrived.TryDequeue(out buffer[0]) ? 1 : 0;
}
