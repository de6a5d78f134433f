using Com.Config;

public class GameConfigTests
{
    [Fact]
    public void TheLastRegionChoosesTheAddress()
    {
        string address = ServerConfig.MAIN_URL;
        ServerConfig.SetGameConfig("MAIN_URL=http://one/\nMAIN_URL3=http://three/\nCHECK_REGION_ID=1\nUSE_LAST_LOGIN_REGION=1");
        Preferences.Set("tovikPlayerRegionID", 3);
        int called = 0;
        GameConfig.GetRegionID(() => called++);
        Assert.Equal(("3", "http://three/", 1), (GameConfig.REGION_ID, ServerConfig.MAIN_URL, called));

        Preferences.Delete("tovikPlayerRegionID");
        ServerConfig.SetGameConfig("MAIN_URL=" + address);
        GameConfig.GetRegionID(null);
        Assert.Equal("0", GameConfig.REGION_ID);
        ServerConfig.MAIN_URL = address;
    }

    [Fact]
    public void TheServersSwitchesAreRead()
    {
        string url = ServerConfig.MAIN_URL, streaming = ServerConfig.STREAMING_ASSETS_URL;
        ServerConfig.SetGameConfig("A=1\r\nA=2\nMAIN_URL=x\nMAIN_URL=y\nK=a?x=1\nSPILT_CHARS=,$$|");
        Assert.Equal("1", ServerConfig.GetGameConfig("A"));
        Assert.Equal("a?x", ServerConfig.GetGameConfig("K"));
        Assert.Equal("y", ServerConfig.MAIN_URL);
        Assert.Equal([',', 0, '|'], ServerConfig.m_SpiltCharsList);
        ServerConfig.OnResInfo("False|7|abc");
        Assert.Equal((7, 0, 1, "abc"), (ServerConfig.GetDebug(), ServerConfig.GetAppMask(), ServerConfig.GetFirstPackUpdateThredNum(), ServerConfig.GetResUpdateUrl()));
        (ServerConfig.MAIN_URL, ServerConfig.STREAMING_ASSETS_URL, ServerConfig.resUpdateInfo, ServerConfig.IsLoaded) = (url, streaming, new(), false);
        ServerConfig.SetGameConfig("");
    }
}
