/*
 * Results of a node's tick; Continue makes a composite resume at the same child.
 */
namespace Engine;

public enum Status { Success = 0, Failure = 1, Continue = 2 }
