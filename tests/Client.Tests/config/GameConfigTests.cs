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
}
