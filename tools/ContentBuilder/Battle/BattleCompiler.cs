/*
 * Turns battle source files into Metas, Config and Texts in passes that depend on their order.
 * Declare reads all files and lists the records, FindStars learns which need values by star,
 * AssignIds numbers them, and a RecordBinder then fills each record once per star. Binders call
 * back into Add, AddTexts, IdOf, NextId and Remember, which share the lists of this class. Guard
 * turns a ContentException into a reported error, so that one run shows many faults, and the
 * checks at the end run only without errors. Pictures needs the finished Metas and comes after
 * Compile.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>
/// Makes the battle tables, the battle configuration and their texts from the source files, and reports what is wrong with them.
/// </summary>
internal sealed class BattleCompiler(BuildContext context)
{
    public const string Portraits = "sprites/portraits";

    /// <summary>Far above the ids of pieces, which are a card's id times 1000.</summary>
    private const uint FirstFreeId = 100_000_001;

    private const uint HighestCard = 999;

    private readonly List<SourceRecord> _records = [];
    private readonly List<SourceMap> _settings = [];
    /// <summary>
    /// Compares by reference, so that two parts with equal values keep their own places.
    /// </summary>
    private readonly Dictionary<object, SourceNode> _places = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// The kind belongs to the key: the same number may be used by records of different kinds.
    /// </summary>
    private readonly Dictionary<(RecordKind, uint), SourceNode> _usedIds = [];
    private readonly List<RecordTexts.Source> _texts = [];
    private uint _nextId = FirstFreeId;

    // The first pass over the records only learns which of them have stars; it keeps and reports nothing.
    private bool _isProbing;

    public BattleMetas Metas { get; } = new();

    public BattleConfig Config { get; } = new();

    public RecordTexts Texts { get; } = new();

    /// <summary>The keys of models, effects and sounds that the records name. They can be checked only once the bundles are made.</summary>
    public HashSet<NamedKey> Keys { get; } = [];

    /// <summary>
    /// Read at the first use and then kept. In this class only FigureOf asks for it, when a piece
    /// lacks a portrait of its own.
    /// </summary>
    public FigureKeys Figures => field ??= FigureKeys.Read(context);

    public void Compile(IEnumerable<string> files)
    {
        Declare(files);
        // Without all records declared, names that point to a missing one would be reported as
        // unknown, so the later passes don't begin.
        if (!context.Errors.IsEmpty)
        {
            return;
        }

        FindStars();
        // All records get their ids before the first is bound, so that a record can name one that
        // is declared after it.
        _records.ForEach(record => Guard(() => AssignIds(record)));
        foreach (SourceRecord record in _records)
        {
            // The position of the id is the star, counted from 0. Each star has its own Guard, so
            // a fault in one doesn't hide those in the others.
            foreach ((int star, uint id) in record.Ids.Index())
            {
                Guard(() => new RecordBinder(this, record, star).BindRecord(record.Kind, record.Body, id));
            }
        }

        // Settings have no asker whose star could be taken over, so a name in them must say the
        // star if its record has several.
        _settings.ForEach(settings => new RecordBinder(this, null, 0).Fill(Config, settings, null));
        OfferAllPieces();
        if (context.Errors.IsEmpty)
        {
            _texts.ForEach(source => Guard(() => Texts.Add(source, Metas, _records)));
            _records.ForEach(record => Guard(() => RequireName(record)));
            RecordRules.Check(Metas, Config).ForEach(Report);
            Metas.IdentityList.ForEach(NoticeStepsOutOfReach);
        }
    }

    /// <summary>
    /// The screens ask by card id for the pictures of a piece, a beast and their skills: the portraits with the name of the record,
    /// or else those of the figure that it wears. A missing one can't stop the build, which the tool that draws it needs. A synergy's
    /// icon has its name too, and so has the place where the book shows a race's pieces.
    /// </summary>
    public IEnumerable<NameEntry> Pictures()
    {
        // As an iterator this runs, and reports, only while the caller enumerates it, and does so
        // again on a second enumeration.
        foreach (EntityRes entity in Metas.EntityList)
        {
            uint card = ChessmanCardRes.EntityResIdToCardId(entity.ResID);
            // Pictures belong to the card, not to the star, so only the entity of the first star
            // goes on. Entities that aren't pieces and summoned monsters are left out as well.
            if (entity.ResID != ChessmanCardRes.CardIdToEntityResId(card, 1)
                || ComBase.GetComMeta<ResMetaChessmanUnit>(entity) is null or { UnitFlag: UnitTypeFlag.SummonMonster })
            {
                continue;
            }

            SourceText name = _records.First(record => record.Kind.Type == typeof(EntityRes) && record.Ids[0] == entity.ResID).Name;
            if (card > HighestCard)
            {
                context.Error(name.File, name.Line, $"Give '{name.Value}' a card from 1 to {HighestCard}: pictures are found by three digits.");
                continue;
            }

            // The record's own portrait counts only if both of its files exist. Otherwise the
            // figure's is taken, and without a figure the name stays, so that the notice below
            // asks for a drawing under that name.
            string drawn = MissingPortrait(name.Value) == null ? name.Value : FigureOf(entity)?.Id ?? name.Value;
            if (MissingPortrait(drawn) is { } missing)
            {
                // Drawing needs content without an error.
                if (context.Errors.IsEmpty)
                {
                    context.Notice(name.File, name.Line, $"There is no {missing} yet. Draw it: ./dev portrait {drawn}");
                }

                continue;
            }

            yield return Picture($"Heroes:hero_{card}", $"{drawn}-icon");
            yield return Picture($"Skills:skill_h{card}", $"{drawn}-icon");
            yield return Picture($"Cards:icon_hero_{card}", drawn);

            NameEntry Picture(string key, string portrait) =>
                new(NameList.Icons + key, $"portrait/{portrait}", "", name.File, name.Line);
        }

        foreach (IdentityRes synergy in Metas.IdentityList)
        {
            SourceText name = _records.First(record => record.Kind.Type == typeof(IdentityRes) && record.Ids[0] == synergy.ResId).Name;
            bool isRace = synergy.IdentityType == IdentityType.Race;
            string icon = $"icon/{(isRace ? "race" : "prof")}-{name.Value}";
            yield return new NameEntry($"{NameList.Icons}Synergies:junei_zhiyezhongzu_{synergy.ResId}", icon, "", name.File, name.Line);
            if (isRace)
            {
                string place = $"place=\"place/stand-{name.Value}\"";
                yield return new NameEntry($"Scene/EngineScene/Race_{synergy.ResId}", "Lobby/Hall/City/Stand", place, name.File, name.Line);
            }
        }
    }

    public void Guard(Action step)
    {
        // Only a ContentException is caught; anything else ends the build. While probing, faults
        // are swallowed, as the later binding of the same record reports them.
        try
        {
            step();
        }
        catch (ContentException fault)
        {
            if (!_isProbing)
            {
                context.Error(fault.File, fault.Line, fault.Message);
            }
        }
    }

    public void Notice(SourceNode place, string message)
    {
        if (!_isProbing)
        {
            context.Notice(place.File, place.Line, message);
        }
    }

    public void Remember(object part, SourceNode place) => _places[part] = place;

    /// <summary>
    /// Probing takes no numbers, so the first id given out for real is FirstFreeId.
    /// </summary>
    public uint NextId() => _isProbing ? 0 : _nextId++;

    public void Add(RecordKind kind, object record, SourceMap body, SourceRecord? owner, int star)
    {
        if (_isProbing)
        {
            return;
        }

        uint id = kind.IdOf(record);
        SourceNode place = body["id"] ?? body;
        // Meeting the same place twice means that one written id was bound again for another star,
        // for which "1/2/3" is the cure. A different place means that two records really claim the
        // id. Either way the record stays out of its table.
        if (!_usedIds.TryAdd((kind, id), place))
        {
            SourceNode first = _usedIds[(kind, id)];
            throw place.Fault(ReferenceEquals(first, place)
                ? $"This {kind.Word} is made for each star, so it needs three ids: 1/2/3."
                : $"The {kind.Word} id {id} is already taken, in {first.File}({first.Line}).");
        }
        kind.TableOf(Metas).Add(record);
        if (owner != null)
        {
            Texts.Numbers.Add(record, owner, star);
        }
    }

    public void AddTexts(object record, SourceMap texts, SourceRecord owner, int star)
    {
        // Only queued here. Compile adds the texts once all records are bound, because that step
        // gets the complete Metas.
        if (!_isProbing)
        {
            _texts.Add(new RecordTexts.Source(record, texts, owner, star));
        }
    }

    /// <summary>A name means the record at the asker's star; "name*2" says which.</summary>
    public uint IdOf(SourceText reference, Type? kind, SourceRecord? asker, int star)
    {
        string[] pieces = reference.Value.Split('*');
        List<SourceRecord> candidates = _records.FindAll(record => kind == null || record.Kind.Type == kind);
        SourceRecord target = candidates.FindAll(record => record.Name.Value == pieces[0]) switch
        {
            [var only] => only,
            [] => throw reference.Fault(
                Spelling.Unknown(
                    kind == null ? "record" : RecordKind.Of(kind)!.Word, pieces[0], candidates.Select(record => record.Name.Value))),
            _ => throw reference.Fault($"Records of several kinds are called '{pieces[0]}'. Rename one."),
        };

        // "moss-shell*2" gives the pieces "moss-shell" and "2", and '2' - '1' makes star 1, the
        // second id. The asker's own star no longer matters.
        if (pieces is [_, "1" or "2" or "3"])
        {
            star = pieces[1][0] - '1';
        }
        else if (pieces.Length > 1 || (asker == null && target.HasStars))
        {
            throw reference.Fault($"Say which star is meant: {pieces[0]}*1, *2 or *3.");
        }
        else
        {
            // A plain name ties the asker to the target: if the target has stars, FindStars gives
            // them to the asker too. A name with a star makes no such tie.
            asker?.Follows.Add(target);
        }

        // A target with a single id gives that one to askers of any star.
        return target.Ids[Math.Min(star, target.Ids.Length - 1)];
    }

    private FigureRecipe? FigureOf(EntityRes entity) =>
        entity.PerformerRes is { ResPath.Length: > 0 } look ? Figures.FindByTemplate(look.ResPath) : null;

    /// <summary>
    /// Gives the first of the two files that is missing, the large picture before the icon, or null
    /// if both are there.
    /// </summary>
    private string? MissingPortrait(string name) => Array.Find(
        [$"{Portraits}/{name}.png", $"{Portraits}/{name}-icon.png"], picture => !File.Exists(context.FullPath(picture)));

    private void Declare(IEnumerable<string> files)
    {
        // Definitions from all files are collected before a declaration is expanded, so a define
        // may stand below its use or in another file.
        List<SourceEntry> entries = [];
        foreach (string file in files)
        {
            Guard(() => entries.AddRange(new SourceReader(file, context.ReadText(file)).Read().Entries));
        }

        var definitions = new Definitions();
        List<Action> declarations = [];
        foreach ((SourceText key, SourceNode body) in entries)
        {
            if (key.Value.Split(' ') is ["define", var name])
            {
                Guard(() => definitions.Add(key.Text(name), body));
            }
            else
            {
                // The body may come from a definition. It takes on the place of the key, so that a
                // fault points to the record and not to the definition.
                declarations.Add(() => Declare(key, definitions.Expand(body, key.Text(key.Value.Split(' ')[^1])).AsMap(key.Value) with { Line = key.Line, File = key.File }));
            }
        }

        if (context.Errors.IsEmpty)
        {
            declarations.ForEach(Guard);
        }
    }

    private void Declare(SourceText key, SourceMap body)
    {
        if (key.Value == "config")
        {
            // Several files may hold a config, but a setting may appear in only one of them, so
            // the order of the files can't decide a value.
            if (body.Entries.Find(entry => _settings.Exists(earlier => earlier[entry.Key.Value] != null))?.Key is { } repeated)
            {
                throw repeated.Fault($"Another file already sets {repeated.Value}.");
            }

            _settings.Add(body);
            return;
        }

        string[] words = key.Value.Split(' ');
        RecordKind kind = RecordKind.All.FirstOrDefault(kind => kind.Word == words[0]) ?? throw key.Fault(
            Spelling.Unknown("kind of record", words[0], [.. RecordKind.All.Select(kind => kind.Word), "define", "config"]));
        if (words is not [_, var name] || !name.All(letter => char.IsLetterOrDigit(letter) || letter == '-') || !char.IsLetter(name[0]))
        {
            throw key.Fault($"Give the {kind.Word} a name of letters, digits and dashes, as in \"{kind.Word} moss-shell:\".");
        }

        // Names are unique within a kind only. A piece and its skill may share one; IdOf then
        // finds a single target if it is told the kind.
        if (_records.Find(record => record.Kind == kind && record.Name.Value == name) is { } twin)
        {
            throw key.Fault($"There already is a {kind.Word} '{name}', in {twin.Name.File}({twin.Name.Line}).");
        }

        _records.Add(new SourceRecord(kind, key.Text(name), body));
    }

    /// <summary>The game has all pieces, and each mode stocks all but the special ones, unless they list their own.</summary>
    private void OfferAllPieces()
    {
        // The entities of a card's stars fall into one group, so each card appears once. Ordering
        // by card keeps the list independent of the order of the files.
        uint[] cards =
        [
            .. from entity in Metas.EntityList
               where ComBase.GetComMeta<ResMetaChessmanUnit>(entity) is { UnitFlag: UnitTypeFlag.None or UnitTypeFlag.Chessman }
               select ChessmanCardRes.EntityResIdToCardId(entity.ResID) into card
               group card by card into stars
               orderby stars.Key
               select stars.Key,
        ];
        if (Config.HeroChessmanIds is [])
        {
            Config.HeroChessmanIds = cards;
        }

        // Special pieces of any mode are left out of the stock of all modes that have no list of
        // their own.
        uint[] stocked =
        [
            .. cards.Except(Config.VexmoorModeCustom.SelectMany(mode => mode.SpecialChessmanInfos)
                .Select(special => ChessmanCardRes.EntityResIdToCardId(special.EntityResId))),
        ];
        foreach (BattleModeConfigBase mode in Config.VexmoorModeCustom.Where(mode => mode.HeroChessmanIds is []))
        {
            mode.HeroChessmanIds = stocked;
        }
    }

    private void FindStars()
    {
        _isProbing = true;
        _records.ForEach(record => Guard(() => new RecordBinder(this, record, 0).BindRecord(record.Kind, record.Body, null)));
        _isProbing = false;
        // Stars spread backwards along the names: if a skill has stars, so does the piece that
        // names it, and then whatever names that piece. Each turn sets one more flag and none is
        // cleared, so the loop ends.
        while (_records.Find(record => !record.HasStars && record.Follows.Any(other => other.HasStars)) is { } follower)
        {
            follower.HasStars = true;
        }
    }

    private void AssignIds(SourceRecord record)
    {
        int count = record.HasStars ? Units.Stars : 1;
        if (record.Body["id"] is not { } written)
        {
            record.Ids = [.. Enumerable.Range(0, count).Select(_ => NextId())];
            return;
        }

        // The ids are written as "1/2/3" or as a single number. Too few for the stars is a fault,
        // since several stars would share an id. More than needed is accepted, and Compile then
        // binds the record once for each id.
        string[] ids = Units.ByStar(written as SourceText ?? throw written.Fault("An id is a number."));
        record.Ids = [.. ids.Select(id => (uint)Units.Plain(written.Text(id), typeof(uint)))];
        if (ids.Length < count)
        {
            throw written.Fault(
                $"'{record.Name.Value}' has values by star or names a record that has. Give it three ids, or say which star.");
        }
    }

    /// <summary>Players read the names of synergies and equipment, and of all that has a card: pieces, beasts and their skills.</summary>
    private static void RequireName(SourceRecord record)
    {
        SourceText name = record.Name;
        bool keepsNumber = record.Kind.Word is "identity" or "equipment";
        if (keepsNumber && record.Body["id"] == null)
        {
            throw name.Fault($"Give '{name.Value}' an id that no other {record.Kind.Word} has. Tables name it by that.");
        }

        // The first star decides. Ids from NextId lie far above this range, so records that nobody
        // numbered may stay without a name for players.
        bool hasCard = record.Kind.Word is "entity" or "skill"
            && ChessmanCardRes.EntityResIdToCardId(record.Ids[0]) is > 0 and <= HighestCard;
        if ((keepsNumber || hasCard) && (record.Body["texts"] as SourceMap)?["Name"] == null)
        {
            throw name.Fault($"Players read the name of '{name.Value}'. Give it texts: {{Name: {{en: ..., zh: ...}}}}");
        }
    }

    private void NoticeStepsOutOfReach(IdentityRes synergy)
    {
        // Counts cards and not entities: the stars of one piece add only 1.
        int pieces = Metas.EntityList
            .Where(entity => ComBase.GetComMeta<ResMetaChessmanUnit>(entity)?.Identities.Contains(synergy.ResId) == true)
            .DistinctBy(entity => ChessmanCardRes.EntityResIdToCardId(entity.ResID)).Count();
        // Only the first step beyond the count is noticed. With steps of 2, 4 and 6 and five
        // pieces, that is the 6.
        if (synergy.Effects.FirstOrDefault(step => step.Num > pieces) is { } step)
        {
            Notice(_places[synergy], $"Its step of {step.Num} is out of reach: {pieces} pieces name '{synergy.Name}' in Identities.");
        }
    }

    private void Report(RecordProblem problem)
    {
        // Points to the part at fault if its place was remembered, or else to its record, which
        // must have been remembered.
        SourceNode place = _places.GetValueOrDefault(problem.Part) ?? _places[problem.Record];
        if (problem.IsDoubt)
        {
            context.Notice(place.File, place.Line, problem.Message);
        }
        else
        {
            context.Error(place.File, place.Line, problem.Message);
        }
    }
}
