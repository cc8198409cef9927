// A process can have only one engine host at a time, so tests must not run in parallel.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
