/*
 * Adds no members of its own to what Renderer does.
 */
namespace Engine;

public class MeshRenderer : Renderer;
