/*
 * Checks the rules for phone numbers and for the user details form by calling them directly with
 * tables of inputs and expected results.
 */
namespace Vexmoor.Client.Tests;

public sealed class FormRuleTests
{
    /// <summary>
    /// Eight digits follow each prefix to make 11 characters; "14," keeps its comma, so that entry
    /// also tries a number with a character that is no digit.
    /// </summary>
    [Theory]
    [InlineData("145 147 166 170 198 199 138", true)]
    [InlineData("144 154 171 196 128 14,", false)]
    public void MobileNumbersHaveKnownPrefixes(string prefixes, bool isValid) =>
        Assert.All(prefixes.Split(' '), prefix => Assert.Equal(isValid, MobileNumber.IsValid(prefix + "12345678")));

    [Theory]
    [InlineData("13812345678", "138XXXX5678")]
    [InlineData("138123", "")]
    public void AShownNumberIsMasked(string number, string shown) => Assert.Equal(shown, MobileNumber.Masked(number));

    /// <summary>
    /// Ids of 8 and 15 digits pass, 7 and 16 fail, and null means no fault. The last phone uses
    /// Arabic-Indic digits, which char.IsDigit would accept.
    /// </summary>
    [Theory]
    [InlineData("123456789012345", "a@b.cd", "84123456789", null)]
    [InlineData("1234567", "", "", "UserInfo_11")]
    [InlineData("1234567890123456", "", "", "UserInfo_11")]
    [InlineData("12345678", "a@b.c", "", "UserInfo_13")]
    [InlineData("12345678", "a@b.cdefghi", "", "UserInfo_13")]
    [InlineData("12345678", "a@b.cd", "+84123456789", "UserInfo_12")]
    [InlineData("12345678", "a@b.cd", "012345678", "UserInfo_12")]
    [InlineData("12345678", "a@b.cd", "0١٢٣٤٥٦٧٨٩", "UserInfo_12")]
    public void TheFormNamesItsFirstFault(string id, string email, string phone, string? fault) =>
        Assert.Equal(fault, UIPopupUserInfo.FaultOf("Ann", id, email, phone, "Moor"));
}
