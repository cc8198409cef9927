using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>Reads what was sent, within limits, and turns every failure into a refusal.</summary>
internal static class Forms
{
    /// <summary>A body that is too large is still read up to this size and dropped: a client reads the answer only after sending all.</summary>
    public const long DrainedBody = 64 << 20;

    private const long LargestBody = 6 << 20;

    private static readonly FormOptions _limits = new() { ValueCountLimit = 64, KeyLengthLimit = Call.IdLength, ValueLengthLimit = 4 << 20 };

    public static async Task<IFormCollection> Read(HttpContext http)
    {
        var request = http.Request;
        if (request.ContentLength > LargestBody)
            throw TooLarge();
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LargestBody;
        if (request.ContentLength is null or 0 && request.ContentType == null)
            return FormCollection.Empty;
        if (!request.HasFormContentType || request.ContentType!.StartsWith("multipart", StringComparison.OrdinalIgnoreCase))
            throw new Refusal(ErrorCode.BadField, "the body is no form");
        try
        {
            return await request.ReadFormAsync(_limits, http.RequestAborted);
        }
        // The form reader throws the same exception for zero bytes and for exceeded limits; only the messages differ.
        catch (InvalidDataException e) when (e.Message.Contains("invalid character", StringComparison.Ordinal))
        {
            throw new Refusal(ErrorCode.BadField, "the body holds zero bytes");
        }
        catch (Exception e) when (e is InvalidDataException or BadHttpRequestException { StatusCode: StatusCodes.Status413PayloadTooLarge })
        {
            throw TooLarge();
        }
        catch (IOException)
        {
            throw new Refusal(ErrorCode.BadField, "the body can't be read");
        }
    }

    private static Refusal TooLarge() => new(ErrorCode.TooLarge, "the call is too large");
}
