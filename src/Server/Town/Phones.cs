/*
 * Links a phone number to an account in two requests: SendCode makes a code and prints it on the
 * console, and Bind compares it and claims the number. The number, the times and the daily count
 * are stored with the player, while the pending codes live in _sent and are lost when the server
 * stops. Changes to _sent that must match stored data wait for AfterCommit; the count of tries
 * deliberately does not.
 */
using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>Binding a phone number, while the setting PhoneBinding is on. The code goes to the console in place of a message.</summary>
internal sealed class Phones(World world, Tables tables, Calendar calendar, ServerOptions options)
{
    private const string NumberKey = "phone";
    private const int CodeDigits = 6;
    private const int MostTries = 5;

    // By account. In memory, because a wrong try must count although its transaction is undone.
    private readonly Dictionary<string, SentCode> _sent = [];

    private bool IsOn => world.Get<Settings>().PhoneBinding;

    private static void Require(bool holds, string text, RESULT code = RESULT.FAIL)
    {
        if (!holds)
        {
            throw new Refusal(code) { Text = text };
        }
    }

    [Handles(CSMsgID.REQ_SEND_VERIFICATION_CODE)]
    private CSRspSendVerificationCode SendCode(Player player, CSReqSendVerificationCode request)
    {
        CommonInfo limits = tables.Common;
        Phone phone = player.Get<Phone>();
        Require(IsOn, "This server does not link phone numbers.", RESULT.FUNCTION_NOT_OPEN);
        Require(MobileNumber.IsValid(request.Tel), "This is not a mobile number.");
        // The waiting time applies only to changing a number; a player without one can bind at
        // once.
        Require(phone.Number == "" || calendar.HavePassed(limits.BindPhoneNumberCoolingTime, phone.BindTime), "The number cannot be changed yet.");
        Refuse.If(world.FindByKey(NumberKey, request.Tel) != null, RESULT.PHONE_NUMBER_HAD_BINDED);
        Refuse.If(phone.CodesToday >= limits.VerificationCodeDailyLimit, RESULT.BIND_PHONE_NUMBER_DAILY_LIMIT);
        Require(calendar.HavePassed(limits.SendCodeCoolingTime, phone.CodeTime), "A code has just been sent. Please wait a minute.");
        phone.CodesToday++;
        phone.CodeTime = calendar.Seconds;

        string id = player.Id;
        // Drawn as text and not as a number, so leading zeros are kept and the length is always
        // six.
        var sent = new SentCode(request.Tel, RandomNumberGenerator.GetString("0123456789", CodeDigits));
        // Runs only once the count and the time are stored. The new entry replaces an older code
        // of the same player and starts with no tries.
        world.AfterCommit(() =>
        {
            _sent[id] = sent;
            options.Say($"The code for {MobileNumber.Masked(sent.Number)} of {id} is {sent.Code}");
        });
        return new();
    }

    [Handles(CSMsgID.REQ_BIND_PHONE_NUMBER)]
    private CSRspBindPhoneNumber Bind(Player player, CSReqBindPhoneNumber request)
    {
        Refuse.Unless(IsOn, RESULT.FUNCTION_NOT_OPEN);
        string id = player.Id;
        Phone phone = player.Get<Phone>();
        SentCode sent = Refuse.IfMissing(_sent.GetValueOrDefault(id));
        // Counted before the comparison, so right and wrong tries both use one up: the fifth is
        // still compared, the sixth is refused even with the right code.
        Refuse.If(++sent.Tries > MostTries || calendar.HavePassed(tables.Common.VerificationCodeExpiredTime + 1, phone.CodeTime));
        Refuse.Unless(sent.Number == request.Tel && sent.Code == request.Code);
        // SendCode has checked this already, but another account may have bound the number since
        // then.
        Refuse.Unless(player.TryClaim(NumberKey, sent.Number), RESULT.PHONE_NUMBER_HAD_BINDED);
        // Only the first number earns the mail with the awards. This test and the release below
        // need the old number, so both must come before it is overwritten.
        if (phone.Number == "")
        {
            player.Raise(new MailSent("Mail_Phone_Title", "Mail_Phone_Text", tables.Common.BindPhoneNumberAwards));
        }

        player.Release(NumberKey, phone.Number);
        phone.Number = sent.Number;
        phone.BindTime = calendar.Seconds;
        world.AfterCommit(() => _sent.Remove(id));
        return new();
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login)
    {
        login.Answer.Extra.PhoneNumber = player.Get<Phone>().Number;
        login.Answer.Extra.BindPhoneNumberTime = player.Get<Phone>().BindTime;
    }

    // Never "must": a player who cannot see the console could not leave that popup.
    [Hears]
    private void Offer(Player player, LoggedIn login)
    {
        if (IsOn)
        {
            player.Notify(new CSNtfBindPhoneNumberSwitch { BindSwitchType = BINDSWITCHTYPE.BINDSWITCHTYPE_TIPS });
        }
    }

    /// <summary>
    /// Only the count starts anew; CodeTime stays, so the pause between two codes also holds across
    /// the change of day.
    /// </summary>
    [Hears]
    private static void Reset(Player player, DayBegan day) => player.Get<Phone>().CodesToday = 0;

    private sealed record SentCode(string Number, string Code)
    {
        public int Tries { get; set; }
    }

    [Stored("phone")]
    private sealed class Phone
    {
        public string Number { get; set; } = "";

        public long BindTime { get; set; }

        /// <summary>When the last code was sent.</summary>
        public long CodeTime { get; set; }

        public int CodesToday { get; set; }
    }
}
