using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>Presses and releases that wait for the window library. It takes them all at once and tells what is down then: of a click whose ends come together,
/// as touchpads and remote desktops send them, nothing would be left.</summary>
static unsafe class Clicks
{
    const int Press = 4, Release = 5;
    const uint Left = 1;

    /// <summary>What X11 tells of a button.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public uint Button;
    }

    static readonly List<(Vector2 Pixel, bool Down)> waiting = [];
    static readonly nint display = OperatingSystem.IsLinux() ? Display() : 0;

    /// <summary>0 where there is no X11. The window library may have found its drawing under another name than this one.</summary>
    static nint Display()
    {
        try { return glXGetCurrentDisplay(); }
        catch (DllNotFoundException) { return 0; }
    }

    public static List<(Vector2 Pixel, bool Down)> Waiting
    {
        get
        {
            waiting.Clear();
            if (display != 0) XCheckIfEvent(display, 0, &See, 0);
            return waiting;
        }
    }

    /// <summary>Is shown one event after the other, and takes none.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int See(nint display, Event* e, nint nothing)
    {
        if (e->Type is Press or Release && e->Button == Left) waiting.Add((new(e->X, e->Y), e->Type == Press));
        return 0;
    }

    [DllImport("libGL.so.1")] static extern nint glXGetCurrentDisplay();
    [DllImport("libX11.so.6")] static extern int XCheckIfEvent(nint display, nint taken, delegate* unmanaged[Cdecl]<nint, Event*, nint, int> takes, nint argument);
}
