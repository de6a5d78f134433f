using BenchmarkDotNet.Running;

// dotnet run -c Release --project benchmarks -- --filter '*Frame*', or "drawing" and "shots", which need a display
if (args is ["drawing"]) DrawingCost.Run();
else if (args is ["shots"]) return ShotsCost.Run();
else BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmark).Assembly).Run(args);
return 0;
