using System;
using System.IO;

public class SoundTests
{
    /// <summary>Two tracks of different tones, with a drum in them that nothing foretells.</summary>
    [Fact]
    public void APackedPieceSoundsAsItWasAndRepeatsBehindItsIntroduction()
    {
        const int length = 1000, again = 300;
        var piece = new short[length * 2];
        for (int i = 0; i < length; i++)
        {
            double drum = i is > 500 and < 560 ? 12000 * Math.Sin(i * i) : 0;
            piece[2 * i] = (short)(9000 * Math.Sin(i * .05) + drum);
            piece[2 * i + 1] = (short)(3000 * Math.Sin(i * .21));
        }
        byte[] bytes = SoundFile.Bytes(1, false, false, false, 1, again, [(piece, 2)]);
        Assert.InRange(bytes.Length, 1, piece.Length * 2 / 3);
        var clip = new AudioClip("piece", new MemoryStream(bytes));
        SoundReader reader = clip.Open(0), other = clip.Open(0);

        var heard = new short[4000];
        for (int i = 0; i < heard.Length; i += 500)
        {
            reader.Read(heard.AsSpan(i, 500));       // pieces that end within a block
            other.Read(new short[900]);
        }
        for (int i = 0; i < heard.Length / 2; i++)
        {
            int at = i < length ? i : again + (i - length) % (length - again);
            double near = at is >= 256 and < 768 ? 2500 : 100;     // the drum's blocks
            Assert.InRange(heard[2 * i], piece[2 * at] - near, piece[2 * at] + near);
            Assert.InRange(heard[2 * i + 1], piece[2 * at + 1] - 100, piece[2 * at + 1] + 100);
        }
    }

    [Fact]
    public void WhatCannotBeReadIsSilent()
    {
        using var errors = new Errors();
        var tone = new short[1000];
        Array.Fill(tone, (short)5000);
        byte[] bytes = SoundFile.Bytes(1, false, false, false, 1, 0, [(tone, 1)]);
        var reader = new AudioClip("cut", new MemoryStream(bytes[..^200])).Open(0);
        var heard = new short[3000];
        reader.Read(heard);
        Assert.NotEqual(0, heard[100]);
        Assert.Equal(0, heard[^1]);
        Assert.Contains("a sound cannot be read", Assert.Single(errors.Take()));
    }
}
