// codec and records work on one thread
[assembly: CollectionBehavior(DisableTestParallelization = true)]
