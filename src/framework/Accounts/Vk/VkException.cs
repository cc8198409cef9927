namespace Kessor.Auth.Driver.Exception;

public sealed class VkException(string message, System.Exception? innerException = null) : System.Exception(message, innerException);
