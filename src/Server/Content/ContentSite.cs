/*
 * Answers HTTP requests in a fixed order: the update in use, the public folder, the packaged
 * files, then the JSON lists or a 404. AddTo sets up that chain once, and a step that doesn't find
 * a file passes the request on. UpdateInUse asks PublishedUpdates at each lookup, so another
 * update counts without setting up the chain again.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Primitives;

namespace Vexmoor.Server;

/// <summary>Everything over HTTP: the public files, and the lists that lead a game to the hall. It runs beside the loop.</summary>
internal sealed class ContentSite(PublicFiles files, PublishedUpdates updates, Addresses addresses)
{
    private const string RegionName = "Region_Servername_1";

    public void AddTo(IApplicationBuilder web)
    {
        // PhysicalFileProvider throws for a missing folder, so only those that exist when AddTo
        // runs are served.
        IEnumerable<IFileProvider> folders =
            new[] { files.Folder, files.PackagedFolder }.Where(Directory.Exists).Select(folder => new PhysicalFileProvider(folder));
        foreach (IFileProvider folder in folders.Prepend(new UpdateInUse(updates)))
        {
            // Names that end in an update's number, such as files.txt.2.0, have no known content
            // type and would otherwise not be served.
            web.UseStaticFiles(new StaticFileOptions { FileProvider = folder, ServeUnknownFileTypes = true });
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

    /// <summary>The copy that counts when a file is asked for. Who has begun to read a file gets the rest of that one.</summary>
    private sealed class UpdateInUse(PublishedUpdates updates) : IFileProvider
    {
        /// <summary>
        /// InUse is read once, so a change on another thread can't mix two copies within a lookup.
        /// Without a copy, or when its folder is gone, "not found" leaves the request to the next
        /// folder.
        /// </summary>
        public IFileInfo GetFileInfo(string subpath) => updates.InUse is { } copy && Directory.Exists(copy.Root)
            ? new PhysicalFileProvider(copy.Root).GetFileInfo(subpath)
            : new NotFoundFileInfo(subpath);

        public IDirectoryContents GetDirectoryContents(string subpath) => NotFoundDirectoryContents.Singleton;

        public IChangeToken Watch(string filter) => NullChangeToken.Singleton;
    }
}
