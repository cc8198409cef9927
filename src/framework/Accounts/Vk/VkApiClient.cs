using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kessor.Auth.Driver;

/// <summary>Sends requests to the social network's web service.</summary>
public sealed class VkApiClient : SceneComponent
{
    private const string VkApiVersion = "v=5.52";
    private const string AccessTokenParam = "access_token=";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<VkApiClient>();

    public IPromise<T> Request<T>(string url, string token) where T : IVkResponse, new()
    {
        var answered = new Promise<T>();
        Run(Ask(url, token, answered));
        return answered;
    }

    private static IEnumerator Ask<T>(string url, string token, Promise<T> answered) where T : IVkResponse, new()
    {
        using var call = WebCall.Get($"{url}&{AccessTokenParam}{token}&{VkApiVersion}");
        call.Send();
        yield return call;
        // The token stays out of what is logged.
        var fault = $"request url = {url}&{VkApiVersion} complete with error {call.Error}";
        if (call.TransportFailed) Fail(answered, fault);
        else if (call.Status >= 400) Fail(answered, $"{fault} errorCode: {call.Status}");
        else Read(call.Text, answered);
    }

    private static void Read<T>(string text, Promise<T> answered) where T : IVkResponse, new()
    {
        try
        {
            var map = JObject.Parse(text);
            if (map["error"] is { } error)
            {
                Fail(answered, "error vk api: " + error.SelectToken("error_msg").Text());
                return;
            }
            var response = new T();
            response.FromResponse(map);
            answered.Resolve(response);
        }
        catch (System.Exception broken) when (broken is JsonException or InvalidDataException)
        {
            Fail(answered, "error vk api: the answer can't be read");
        }
    }

    private static void Fail<T>(Promise<T> answered, string message)
    {
        _logger.Error(message);
        answered.Reject(new VkException(message));
    }
}
