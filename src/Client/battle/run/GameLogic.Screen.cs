using System;
using System.Collections.Generic;

// The size of the interface, and how finely the game is drawn.
public static partial class GameLogic
{
    public const int DesignWidth = 720, DesignHeight = 1280;
    public static int ScreenWidth = Engine.Screen.Width, ScreenHeight = Engine.Screen.Height;
    public static float ScreenRatio = (float)ScreenHeight / ScreenWidth;
    public static int Width = ScreenWidth, Height = ScreenHeight;
    public static float WidthScale = (float)Width / DesignWidth, HeightScale = (float)Height / DesignHeight;
    public static Vector2 ScreenSize;
    public static float WidthScaleAll = WidthScale < HeightScale ? WidthScale / HeightScale : 1;

    static float _WidthReal;
    public static float WidthReal
    {
        get => _WidthReal != 0 ? _WidthReal : _WidthReal = Math.Min((float)Width / Height * DesignHeight, DesignWidth);
        set => _WidthReal = value;
    }

    const string QualityString = "SettingQuality";
    static readonly Dictionary<int, int> mQualitys = new() { [1] = 480, [2] = 720, [3] = 1080 };

    public static int QualityID
    {
        get
        {
            if (!PlayerPrefsEncrypt.HasKey(QualityString)) PlayerPrefsEncrypt.SetInt(QualityString, 3);
            return PlayerPrefsEncrypt.GetInt(QualityString, 3);
        }
        set => PlayerPrefsEncrypt.SetInt(QualityString, value);
    }

    /// <summary>Draws so many pixels wide at most: a slower computer has less to do.</summary>
    public static void SetResolution(int res) => Engine.Screen.Finest = res;

    public static void UpdateResolution() => SetResolution(mQualitys[QualityID]);
    public static void ResetMaxResolution() => SetResolution(1080);
}
