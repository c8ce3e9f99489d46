/*
 * Finds out which phone contacts are players. OnPhoneCallback merges the phone book into _contacts
 * and rebuilds the queue of batches. SendNextContacts, which runs as a loop task, sends one batch
 * when time and connection allow, and OnContactsMatched writes the returned ids into the contacts.
 * GetPhoneByUserd then finds a contact by that id.
 */
using System.Text.Json;

namespace Vexmoor.Client;

/// <summary>An entry of the phone book.</summary>
public sealed record ContactData(string name, string phone)
{
    /// <summary>The player who has this number; none until the server names one.</summary>
    public string? id { get; set; }
}

// The phone book, whose numbers go to the server a batch at a time.
public sealed partial class FriendsDataMgr
{
    private const int NumbersOfABatch = 20;
    private const double BatchSeconds = 5;

    private readonly List<ContactData> _contacts = [];
    private Queue<string[]> _batches = [];
    private double _lastBatchTime;

    public IReadOnlyList<ContactData> GetContacts => _contacts;

    /// <summary>The contact's name in brackets, to follow a player's name; empty for a player who is no contact.</summary>
    public string GetPhoneByUserd(string? userd) =>
        !string.IsNullOrEmpty(userd) && _contacts.Find(contact => contact.id == userd) is { } found ? $" ({found.name})" : "";

    /// <param name="param">A JSON array of objects that map names to numbers.</param>
    public void OnPhoneCallback(bool bol, string? param)
    {
        if (bol)
        {
            // Add is false for a number that is already known, so a repeated number keeps its
            // first entry, with the name and the matched id it has.
            HashSet<string> known = [.. _contacts.Select(contact => contact.phone)];
            _contacts.AddRange(ParseContacts(param).Where(contact => known.Add(contact.phone)));
            // Queues all numbers again, also those sent or matched before. 45 numbers give batches
            // of 20, 20 and 5.
            _batches = new(_contacts.Select(contact => contact.phone).Chunk(NumbersOfABatch));
        }
        else
        {
            ClearContacts();
        }

        NotifyChange();
    }

    public void ReqSendSmsFriendById(string tal)
    {
        // Without an answer the code is null, which has a text of its own, apart from the one for
        // other errors.
        HallRequest.Send(new(CSMsgID.REQ_SEND_SMS) { Req = { SendSms = new() { Tel = tal } } }, then: answer =>
            UIPopupTips.ShowLocalized(answer?.Rsp.ErrCode switch
            {
                RESULT.SUCCESS => "Friend_SendSmsFriendSuccess",
                RESULT.DAILY_SMS_LIMIT => "Friend_SendSmsDailySmsLinit",
                RESULT.DAILY_SMS_PER_LIMIT => "Friend_SendSmsDailySmsLinit2",
                null => "Late_Maybe",
                _ => "Friend_SendSmsFriendFail",
            }));
        NotifyChange();
    }

    private static ContactData[] ParseContacts(string? json)
    {
        try
        {
            // Null is read as an empty array, and a root that is no array gives no contacts. The
            // result is filled before the document is disposed, because its elements cannot be
            // read afterwards.
            using var book = JsonDocument.Parse(json ?? "[]");
            return book.RootElement.ValueKind != JsonValueKind.Array ? [] :
            [
                .. book.RootElement.EnumerateArray().Where(entry => entry.ValueKind == JsonValueKind.Object)
                    .SelectMany(entry => entry.EnumerateObject()).Select(member => new ContactData(member.Name, member.Value.ToString())),
            ];
        }
        catch (JsonException)
        {
            Log.Warning("The phone book could not be read.");
            return [];
        }
    }

    private void ClearContacts()
    {
        _contacts.Clear();
        _batches.Clear();
    }

    private void SendNextContacts()
    {
        // More than 5 seconds must have passed, and no earlier batch may still be awaited. Until
        // then the batch stays in the queue.
        if (_batches.Count == 0 || Time.Real - _lastBatchTime <= BatchSeconds || !HallRequest.IsOnline
            || HallRequest.IsAwaited(CSMsgID.REQ_TEL_BOOK))
        {
            return;
        }

        _lastBatchTime = Time.Real;
        // The batch leaves the queue as it is sent, whatever the answer; its numbers are queued
        // again only by another OnPhoneCallback.
        HallRequest.Send(new(CSMsgID.REQ_TEL_BOOK) { Req = { TelBook = new() { Tels = { _batches.Dequeue() } } } }, OnContactsMatched,
            _ => NotifyChange());
    }

    private void OnContactsMatched(CSRspBody answer)
    {
        foreach (CSDTTelBook match in answer.TelBook?.TelBook ?? [])
        {
            // Numbers are compared as exact text. A match whose contact has been cleared in the
            // meantime is passed over.
            if (_contacts.Find(contact => contact.phone == match.Tel) is { } contact)
            {
                contact.id = match.Id;
                Refresh(match.Id);
            }
        }
    }
}
