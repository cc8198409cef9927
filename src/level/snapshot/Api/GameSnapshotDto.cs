namespace Noxel.Snapshot.Dto;

/// <summary>A saved game as the server keeps it.</summary>
public sealed record GameSnapshotDto(byte[] Object);
