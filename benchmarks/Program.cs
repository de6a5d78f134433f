using BenchmarkDotNet.Running;

// dotnet run -c Release --project benchmarks -- --filter '*Frame*', or "drawing", which needs a display
if (args is ["drawing"]) DrawingCost.Run();
else BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmark).Assembly).Run(args);
