// A process can hold only one engine host at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
