/*
 * Turns enumeration values into text and back in one of two interchangeable ways;
 * SerializationContext.EnumConventionType holds the one in use.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io;

/// <summary>How the names of enumeration values are written in the transfer format.</summary>
public abstract class EnumConventionType
{
    public static readonly EnumConventionType UPPER_UNDERSCORE = new UpperUnderscoreType();
    public static readonly EnumConventionType CAMEL_CASE = new CamelCaseType();

    public abstract object Decode(Type type, string name);
    public abstract string Encode(object value);

    private sealed class UpperUnderscoreType : EnumConventionType
    {
        /// <summary>
        /// Differences in case are forgiven, but underscores are not: "BLUE" finds Blue, while
        /// "BLUE_DOOR" doesn't find BlueDoor.
        /// </summary>
        public override object Decode(Type type, string name) => Enum.Parse(type, name, ignoreCase: true);
        public override string Encode(object value) => value.ToString()!;
    }

    private sealed class CamelCaseType : EnumConventionType
    {
        /// <summary>
        /// "BLUE_DOOR" becomes "BlueDoor" before parsing. Enum.Parse throws an ArgumentException
        /// for a name that the type doesn't have.
        /// </summary>
        public override object Decode(Type type, string name) => Enum.Parse(type, StringExtensions.UnderscoreToCamelCase(name), ignoreCase: true);
        public override string Encode(object value) => StringExtensions.CamelCaseToUnderscore(value.ToString()!);
    }
}
