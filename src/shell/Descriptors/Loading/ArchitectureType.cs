/*
 * Numbers the architectures; the endpoint sends the number, not the name.
 */
namespace Noxel.Descriptor.Api;

public enum ArchitectureType
{
    UNIVERSAL = 0,
    ARM64 = 1,
    ARMEABI = 2,
}
