// Plays from the game's start on. The player that they leave behind outlives the engine's reset, so they have a process of their own.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
