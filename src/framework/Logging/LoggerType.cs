/*
 * LoggerFactory compares the active value with FRAMEWORK to choose the logger class.
 */
namespace Vantor.Logger;

public enum LoggerType
{
    FRAMEWORK = 0,
}
