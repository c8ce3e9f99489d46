/*
 * Puts made-up mails into `EmailDataMgr` and opens the mail window on them. `Letters` adds four
 * and then opens the list through `Empty`, which adds none itself; `Letter` goes on to open the
 * first one.
 */
namespace Vexmoor.Workbench;

public sealed class UIEmailScene : HallScene
{
    public void Letter()
    {
        Letters();
        UIEmailInformation.OpenUI(EmailDataMgr.Instance.GetEmailDataById(1)!);
    }

    public void Letters()
    {
        Add(1, "The fair has a new wheel", mail =>
        {
            mail.IsRead = true;
            // The doubled backslash leaves a backslash and an n in the text, not a line break.
            mail.Content = "It turned up overnight, and nobody knows who built it. Here is something for your first turns.\\n\\nGood luck!"
                + "<a href=\"https://vexmoor.example/wheel\">What it can bring</a>";
            mail.Awards.Add(new uint[] { 1000, 1001, 3001, 3501 }.Select(id => new Award { Id = id, Count = id == 1000 ? 300u : 2 }));
        });
        Add(2, "Sorry for the long pause on Tuesday evening, dear travellers",
            mail => mail.Awards.Add(new Award { Id = 1000, Count = 50 }));
        Add(3, "A new season begins", _ => { });
        Add(4, "Your season's rewards", mail => mail.IsRead = true);
        Empty();
    }

    public void Empty() => UIEmail.OpenUI();

    private static void Add(ulong id, string title, Action<CSDTMail> fill)
    {
        // The id is also the age in days, so mail 1 is the newest.
        var mail = new CSDTMail { Id = id, Title = title, Ts = Util.GetSvrUtcTime() - (long)id * TimeSpan.SecondsPerDay };
        fill(mail);
        EmailDataMgr.Instance.UpdateEmailData(mail);
    }
}
