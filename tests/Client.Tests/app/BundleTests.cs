using System;
using System.IO;
using Com.Res;

/// <summary>Things that are loaded by number, with what they need, and go when nobody holds them.</summary>
public sealed class BundleTests : IDisposable
{
    const string One = "game/baby/babynode1040101.xml", Other = "game/baby/babynode1040102.xml", Shared = "game/baby/baby.xml";

    readonly string data = Directory.CreateTempSubdirectory("bundles").FullName;

    public BundleTests() => Host.Start(typeof(GameLogic).Assembly, Project.Content, data);

    public void Dispose()
    {
        Bundles.ClearAllUnUsedAssets();
        Host.Reset();
        Directory.Delete(data, true);
    }

    static Com.Res.ResourceManager Bundles => Com.Res.ResourceManager.Instance;
    static int Id(string place) => int.Parse(AssetsPath.GetResId(place));
    static bool Has(string place) => Bundles.GetLoadedInstance(Id(place)) != null;

    static void Wait(float seconds)
    {
        for (float t = 0; t < seconds; t += .1f)
        {
            Bundles.Tick(.1f);
            EngineObjectManager.Instance.Tick(.1f);
        }
    }

    [Fact]
    public void WhatTwoNeedStaysUntilTheSecondGoes()
    {
        int first = 0, second = 0;
        Bundles.StartLoad(Id(One), _ => first = EngineObjectManager.Instance.GetEngineObject<GameObject>(Id(One), out GameObject? _));
        Bundles.StartLoad(Id(Other), _ => second = EngineObjectManager.Instance.GetEngineObject<GameObject>(Id(Other), out GameObject? _));
        Assert.False(Has(Shared));              // a few in each frame
        Wait(5);
        Assert.True(Has(One) && Has(Other) && Has(Shared));
        Assert.Contains(Shared, Bundles.GetMemoryOutputDetail());

        EngineObjectManager.Instance.ReturnEngineObject(ref first);
        Wait(25);
        Assert.True(Has(One));                  // somebody may want it again
        Wait(30);
        Assert.Equal((false, true, true), (Has(One), Has(Other), Has(Shared)));
        EngineObjectManager.Instance.ReturnEngineObject(ref second, 0);
        Wait(2);
        Assert.Equal((false, false), (Has(Other), Has(Shared)));
    }

    [Fact]
    public void ARequestIsAnsweredOnceAndItsThingGoesAfterIt()
    {
        int answers = 0;
        int request = ResourceRequestManager.Instance.GetRequest(Id(One), (_, res, _) => { answers++; Assert.IsType<GameObject>(res); });
        int early = ResourceRequestManager.Instance.GetRequest(Id(Other), (_, _, _) => answers += 100);
        ResourceRequestManager.Instance.ReturnRequest(early);
        Wait(3);
        Assert.Equal(1, answers);
        ResourceRequestManager.Instance.ReturnRequest(ref request);
        ResourceRequestManager.Instance.ReturnRequest(request);         // no request any more
        Wait(60);
        Assert.Equal((false, false), (Has(One), Has(Other)));
        Bundles.StartLoad(12345, res => answers += res == null ? 10 : 100);
        Assert.Equal(11, answers);
    }
}
