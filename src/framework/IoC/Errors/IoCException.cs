/*
 * Reports broken registration and injection rules; TypeNotFoundException does not derive from it.
 */
namespace IoC.Exception;

public class IoCException(string message, System.Exception? innerException = null) : System.Exception(message, innerException);
