/*
 * Reads the IL of the game's compiled methods and fails if one discards a promise. The test
 * reaches the assemblies through sample types and hands each declared method or constructor to a
 * decoder, which walks the bytes instruction by instruction.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Noxel.Tests;

public class PromiseEndTests
{
    /// <summary>
    /// The key is a signed short, so a two-byte code is negative: FE 01 becomes (short)0xFE01 =
    /// -511. The lookup below casts in the same way.
    /// </summary>
    private static readonly Dictionary<short, OpCode> _codes = typeof(OpCodes).GetFields()
        .Select(field => field.GetValue(null)).OfType<OpCode>().ToDictionary(code => code.Value);

    /// <summary>If code ignores a returned promise, its error is neither handled nor logged. "Done" ends a chain and logs the error.</summary>
    [Fact]
    public void No_promise_is_dropped()
    {
        var dropped = new[] { typeof(SceneObject), typeof(IoCContainer), typeof(UIService), typeof(DialogService), typeof(SessionService), typeof(EndsService) }
            .SelectMany(part => part.Assembly.GetTypes())
            .SelectMany(type => type.GetMembers(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            .OfType<MethodBase>()
            .SelectMany(method => DroppedCalls(method).Select(call => $"{method.DeclaringType}.{method.Name} drops what {call} returns"));
        Assert.Empty(dropped);
    }

    /// <summary>Finds calls whose result is unused: the compiler lets a "pop" follow them.</summary>
    private static IEnumerable<string> DroppedCalls(MethodBase method)
    {
        // Abstract methods have no body and so give no calls.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        MethodBase? last = null;
        for (var at = 0; at < code.Length;)
        {
            var operation = _codes[code[at] == 0xFE ? (short)(0xFE00 | code[at + 1]) : code[at]];
            at += operation.Size;
            if (operation == OpCodes.Pop && last is MethodInfo called && typeof(IPromise).IsAssignableFrom(called.ReturnType)) yield return called.Name;
            // Any instruction other than a call resets this to null, so only a "pop" directly
            // after the call counts. Tokens in generic code resolve only with the generic
            // arguments.
            last = operation.OperandType == OperandType.InlineMethod
                ? method.Module.ResolveMethod(BitConverter.ToInt32(code, at), method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null)
                : null;
            // A wrong step would make operand bytes be read as opcodes. A switch holds a count and
            // that many targets: 3 targets take 4 + 4 * 3 = 16 bytes.
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
