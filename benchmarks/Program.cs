using BenchmarkDotNet.Running;

// dotnet run -c Release --project benchmarks -- --filter '*Frame*'
BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmark).Assembly).Run(args);
