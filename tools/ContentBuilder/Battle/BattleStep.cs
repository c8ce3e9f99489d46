using System.Text;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Builds the stored battle records and battle configuration, and the lines that they add to the language files.</summary>
public sealed class BattleStep : IContentStep
{
    public string Name => "battle";

    public IReadOnlyList<string> Inputs => [Name, BattleCompiler.Portraits, FigureRecipe.BookFile, FigureRecipe.CalledFile];

    /// <summary>Where, in the output folder, the texts of the records lie for the step that builds a language's file.</summary>
    public static string TextsFile(string language) => $".texts/battle/{language}.txt";

    public void Build(BuildContext context)
    {
        var compiler = new BattleCompiler(context);
        compiler.Compile(context.Files(Name, "*.yaml"));
        foreach (object settings in (object[])[compiler.Metas, compiler.Config])
        {
            byte[] json = Encoding.UTF8.GetBytes(JsonMapper.ToJson(settings));
            context.AddFile(ResourceConfigAttribute.GetResouceKey(settings.GetType())!, Scramble.Running(json));
        }

        context.AddNames(GuideConfig.PieceId,
            from card in compiler.Config.VexmoorModeCustom.SelectMany(mode => mode.HeroChessmanIds).Distinct()
            from stars in Enumerable.Range(1, (int)ChessmanCardResManager.HighestStar)
            select $"{ChessmanCardRes.CardIdToEntityResId(card, (uint)stars)}");
        context.AddFile(RecordKeysStep.KeysFile, JsonSerializer.SerializeToUtf8Bytes(compiler.Keys));
        context.AddFile(NameList.PiecesFile, JsonSerializer.SerializeToUtf8Bytes(compiler.Pictures()));
        foreach ((string language, string lines) in compiler.Texts.Files)
        {
            context.AddFile(TextsFile(language), Encoding.UTF8.GetBytes(lines));
        }
    }
}
