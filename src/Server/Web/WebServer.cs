using System;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;

namespace Server;

/// <summary>The queries of the main web server, the files of the update server, and the door to the matches. Nothing here reads or changes an account.</summary>
sealed class WebServer(Settings settings, Journal journal, Journal reports, Journal clients)
{
    public const int LargestBody = 64 << 10;
    /// <summary>Marks a connection over which somebody plays.</summary>
    public const string Plays = "plays";

    public void Map(WebApplication app)
    {
        app.Use((context, next) =>
        {
            // only browsers name an origin, and no page has anything to ask here
            if (!context.Request.Headers.ContainsKey("Origin")) return next(context);
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        });
        if (!IsAddress)
        {
            string folder = settings.Updates == "" ? settings.Content : settings.Updates;
            if (!Directory.Exists(folder))
                try
                {
                    Directory.CreateDirectory(folder);
                    Console.WriteLine($"there was no folder {folder}: it is empty, and offers nothing yet");
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException) { throw new Trouble("settings", $"updates={folder}"); }
            app.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)), RequestPath = "/res", ServeUnknownFileTypes = true });
        }
        else app.MapGet("/res/{**file}", context =>        // games that still know only this server
        {
            context.Response.Redirect(settings.Updates.TrimEnd('/') + context.Request.Path.ToUriComponent() + context.Request.QueryString);
            return Task.CompletedTask;
        });
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(5), KeepAliveTimeout = TimeSpan.FromSeconds(10) });
        var matching = new Matching();
        app.Map("/matching", context =>
        {
            if (context.Features.Get<Microsoft.AspNetCore.Connections.Features.IConnectionItemsFeature>() is { } connection) connection.Items[Plays] = true;
            return matching.Play(context);
        });
        app.MapGet("/", context =>
        {
            // what is new knows who offers it; whether this server is there is asked without a platform
            if (!IsAddress || Names(context) is not (("Gamever", "getVer") or ("Server", "getGroupVersion")) || !context.Request.Query.ContainsKey("gi")) return Answer(context, Query(context));
            context.Response.Redirect(settings.Updates + context.Request.QueryString);
            return Task.CompletedTask;
        });
        app.MapPost("/", Report);
        app.MapPost("/requests", new Requests(settings, journal).Take);
    }

    static Task Answer(HttpContext context, string? text)
    {
        context.Response.StatusCode = text == null ? StatusCodes.Status404NotFound : StatusCodes.Status200OK;
        var bytes = Encoding.UTF8.GetBytes(text ?? "");
        context.Response.ContentType = "text/plain; charset=utf-8";
        context.Response.ContentLength = bytes.Length;
        return context.Response.Body.WriteAsync(bytes).AsTask();
    }

    bool IsAddress => settings.Updates.StartsWith("http", StringComparison.Ordinal);

    static (string, string) Names(HttpContext context) =>
        context.Request.Query["p"] == "I" ? (context.Request.Query["c"].ToString(), context.Request.Query["a"].ToString()) : ("", "");

    string? Query(HttpContext context) => Names(context) switch
    {
        ("Server", "getGroup") => string.Join('|', "false", settings.Text("logSwitches", "4"), (IsAddress ? settings.Updates : $"http://{context.Request.Host}/") + "res/", "", "",
            settings.Text("mask", settings.Updates == "" ? "0" : "4"), "", settings.Text("threads", "1")),
        ("Login", "getLogin") => settings.Closed(context.Request.Query["acc"].ToString()) is { Length: > 0 } closed ? $$"""{"result":"1","reason":{{System.Text.Json.JsonSerializer.Serialize(closed)}}}""" : """{"result":"0"}""",
        ("Notice", "getNotice") => settings.Words(context.Request.Query["type"] == "10" ? "accountNotice" : "notice") is { Length: > 0 } text ? text : " ",
        ("Server", "getGroupVersion") => settings.Text("program"),
        ("Gamever", "getVer") => settings.Text("news"),        // only older games ask: the others take news from their maker alone
        _ => null,
    };

    /// <summary>What clients tell about themselves and their errors, and players about the game.</summary>
    async Task Report(HttpContext context)
    {
        bool isPlayer = Names(context) == ("Report", "send");
        if (!isPlayer && Names(context) is not (("Device", "collectDeviceInfo") or ("Login", "getServerLog")))
        {
            await Answer(context, null);
            return;
        }
        try
        {
            if (context.Request.HasFormContentType)
                (isPlayer ? reports : clients).Write(string.Join(", ", (await context.Request.ReadFormAsync()).Select(f => $"{f.Key}={f.Value.ToString().TrimEnd('\n')}")));
            await Answer(context, "");
        }
        catch (InvalidDataException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    }
}
