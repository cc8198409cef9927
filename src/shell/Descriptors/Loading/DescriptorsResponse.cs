/*
 * Carries the server's answer; one Encrypted switch covers the texts of both dictionaries.
 */
namespace Noxel.Descriptor.Dto;

/// <summary>XML texts by name.</summary>
public sealed class DescriptorsResponse
{
    public bool Encrypted { get; set; }
    public Dictionary<string, string>? CollectionsData { get; set; }
    public Dictionary<string, string>? DescriptorsData { get; set; }
}
