using System;
using System.IO;
using System.Net;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Server;

/// <summary>The web of the same server: queries, files and matches.</summary>
public sealed class WebTests : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("web").FullName;
    readonly LocalServer server;
    readonly HttpClient http = new();
    string Main => $"http://127.0.0.1:{server.Ports["web"]}/";

    public WebTests() => server = LocalServer.Start(Project.Content, data, "notice=Hello");

    public void Dispose()
    {
        http.Dispose();
        server.Dispose();
        Directory.Delete(data, true);
    }

    [Fact]
    public async Task TheStartFindsItsAnswers()
    {
        (string Query, string Answer)[] cases =
        [
            ("?&p=I&c=Server&a=getGroup&gi=4&v=11&app=1.0.0&res=1.0.0", $"false|4|{Main}res/|||0||1"),
            ("?p=I&c=Login&a=getLogin&type=0&src=0&gi=4&pi=11&code=x&acc=&si=1", """{"result":"0"}"""),
            ("?p=I&c=Notice&a=getNotice&gi=4&type=10&pi=11", " "),
            ("?p=I&c=Notice&a=getNotice&gi=4&type=0&pi=11", "Hello"),
            ("?p=I&c=Server&a=getGroupVersion&gi=4&pi=Android", ""),
        ];
        foreach (var (query, answer) in cases)
        {
            using var reply = await http.GetAsync(Main + query);
            Assert.Equal((HttpStatusCode.OK, answer), (reply.StatusCode, await reply.Content.ReadAsStringAsync()));
            Assert.Equal(Encoding.UTF8.GetByteCount(answer), reply.Content.Headers.ContentLength);
        }
        var table = await http.GetByteArrayAsync(Main + "res/Android/ConfigRes/TableConfig.dat?v=1");
        Assert.Equal(File.ReadAllBytes(Path.Combine(Project.Content, "Android/ConfigRes/TableConfig.dat")), table);
        string config = File.ReadAllText(Path.Combine(data, "Android/GameConfig.txt"));
        Assert.Contains($"MAIN_URL={Main}\n", config);
        Assert.Contains($"GAME_SERVER_PORT={server.Ports["game"]}\n", config);
    }

    [Theory]
    [InlineData("GET", "?p=I&c=Server&a=dropEverything", 404, 0, false)]
    [InlineData("GET", "res/../../server/players.db", 404, 0, false)]
    [InlineData("GET", "res/%2e%2e/%2e%2e/etc/passwd", 404, 0, false)]
    [InlineData("GET", "?p=I&c=Login&a=getLogin", 403, 0, true)]
    [InlineData("POST", "?p=I&c=Device&a=collectDeviceInfo", 200, 100, false)]
    [InlineData("POST", "?p=I&c=Device&a=collectDeviceInfo", 413, 70_000, false)]
    public async Task StrangersGetNothing(string method, string path, int status, int length, bool isBrowser)
    {
        using var request = new HttpRequestMessage(new(method), new Uri(Main + path, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }));
        if (length > 0) request.Content = new StringContent("deviceName=" + new string('x', length), Encoding.UTF8, "application/x-www-form-urlencoded");
        if (isBrowser) request.Headers.Add("Origin", "http://example.org");
        using var reply = await http.SendAsync(request);
        Assert.Equal(status, (int)reply.StatusCode);
    }

    [Fact]
    public async Task TwoPlayersMeet()
    {
        async Task<ClientWebSocket> Join(string name, int opponent = 0)
        {
            var socket = new ClientWebSocket();
            await socket.ConnectAsync(new Uri($"ws://127.0.0.1:{server.Ports["web"]}/matching"), default);
            await Say(socket, 12, opponent, name);
            return socket;
        }
        static Task Say(ClientWebSocket socket, int type, int number, string name = "x") =>
            socket.SendAsync(Encoding.UTF8.GetBytes($$"""{"nickname":"{{name}}","userid":"1","msgtype":{{type}},"argint":{{number}},"time":0}"""), WebSocketMessageType.Text, true, default);
        static async Task<string> Hear(ClientWebSocket socket)
        {
            using var limit = new CancellationTokenSource(5000);
            var buffer = new byte[1024];
            return Encoding.UTF8.GetString(buffer, 0, (await socket.ReceiveAsync(buffer, limit.Token)).Count);
        }

        using (var gone = await Join("Cat")) await gone.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
        using var ann = await Join("Ann");
        using var bob = await Join("Bob");
        string first = await Hear(ann), second = await Hear(bob);
        Assert.Contains("\"nickname\":\"Bob\"", first);
        Assert.Contains("\"nickname\":\"Ann\"", second);
        Assert.Equal(first[first.IndexOf("\"argint\"")..], second[second.IndexOf("\"argint\"")..]); // the same seed
        await ann.SendAsync(Encoding.UTF8.GetBytes(new string('{', 3000)), WebSocketMessageType.Text, true, default);
        await Say(ann, 24, 37);
        Assert.Contains("\"argint\":37", await Hear(bob));
        await Say(bob, 24, 5);
        Assert.Contains("\"argint\":5", await Hear(ann)); // its own did not come back

        // Bob's line breaks. On a new one he is who he was, hears how it stands, and leaves
        bob.Abort();
        Assert.Contains("\"msgtype\":25", await Hear(ann));
        using var again = await Join("Bob", int.Parse(second.Split("\"userid\":\"")[1].Split('"')[0]));
        Assert.Contains("\"msgtype\":24,\"argint\":37", await Hear(again));
        await Say(again, 24, 9);
        string back = await Hear(ann);
        Assert.Contains("\"msgtype\":24,\"argint\":9", back);
        Assert.Equal(first[..first.IndexOf("\"msgtype\"")], back[..back.IndexOf("\"msgtype\"")]);
        await Say(again, 13, 0);
        Assert.Contains("\"msgtype\":26", await Hear(ann));
    }
}
