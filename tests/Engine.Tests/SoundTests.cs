using System;
using System.IO;

public class SoundTests
{
    /// <summary>Two tracks of different tones, which meet again where the piece goes on.</summary>
    [Fact]
    public void APackedPieceSoundsAsItWasAndRepeatsBehindItsIntroduction()
    {
        const int length = 6000, again = 2500;
        const double turn = 2 * Math.PI / (length - again);
        var piece = new short[length * 2];
        for (int i = 0; i < length; i++) (piece[2 * i], piece[2 * i + 1]) = ((short)(9000 * Math.Sin(i * 28 * turn)), (short)(3000 * Math.Sin(i * 117 * turn)));
        byte[] bytes = SoundFile.Bytes(1, false, false, false, 1, again, [(piece, 2)]);
        Assert.InRange(bytes.Length, 1, piece.Length * 2 / 8);
        var clip = new AudioClip("piece", new MemoryStream(bytes));
        SoundReader reader = clip.Open(0), other = clip.Open(0);

        var heard = new short[40000];
        for (int i = 0; i < heard.Length; i += 500)
        {
            reader.Read(heard.AsSpan(i, 500));       // pieces that end within a block
            other.Read(new short[900]);
        }
        for (int i = 0; i < heard.Length; i++)
        {
            int at = i < length * 2 ? i : again * 2 + (i - length * 2) % ((length - again) * 2);
            Assert.InRange(heard[i], piece[at] - 800, piece[at] + 800);
            Assert.Equal(heard[at], heard[i]);      // every round to the sample
        }
    }

    [Fact]
    public void WhatCannotBeReadIsSilent()
    {
        using var errors = new Errors();
        var tone = new short[1000];
        Array.Fill(tone, (short)5000);
        byte[] bytes = SoundFile.Bytes(1, false, false, false, 1, 0, [(tone, 1)]);
        var reader = new AudioClip("cut", new MemoryStream(bytes[..^100])).Open(0);
        var heard = new short[3000];
        reader.Read(heard);
        Assert.NotEqual(0, heard[100]);
        Assert.Equal(0, heard[^1]);
        Assert.Contains("a sound cannot be read", Assert.Single(errors.Take()));
    }
}
