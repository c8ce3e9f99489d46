using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;

namespace Vexmoor.Server;

/// <summary>Everything over HTTP: the public files, and the lists that lead a game to the hall. It runs beside the loop.</summary>
internal sealed class ContentSite(PublicFiles files, PublishedUpdates updates, Addresses addresses)
{
    private const string RegionName = "Region_Servername_1";

    public void AddTo(IApplicationBuilder web)
    {
        foreach (string folder in new[] { updates.CopyFolder, files.Folder, files.PackagedFolder }.Where(Directory.Exists))
        {
            web.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(folder), ServeUnknownFileTypes = true });
        }

        web.Run(AnswerList);
    }

    private Task AnswerList(HttpContext context)
    {
        string hall = addresses.Of(LineKind.Hall, context.Connection.LocalIpAddress!).ToString();
        object? list = context.Request.Path.Value switch
        {
            "/gatesvr/accelerate.txt" => new { hallOpen = false, battleOpen = false },
            "/gatesvr/regions.txt" or "/gatesvr/regions.json.txt" =>
                new[] { new { region = RegionName, serverurl = hall, flag = RegionName, TagShowService = true } },
            _ => null,
        };
        if (list == null)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }

        byte[] json = JsonSerializer.SerializeToUtf8Bytes(list);
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = json.Length;
        return context.Response.Body.WriteAsync(json).AsTask();
    }
}
