namespace DereDud.FirebaseEx.Api;

public sealed class PushNotificationEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    /// <summary>Doesn't wait for the answer.</summary>
    public void SaveFirebaseToken(string firebaseToken) => _apiClient.Request(ApiRequest.Create("pushNotification/saveToken")
        .AddParam("firebaseToken", firebaseToken)
        .MaxRetryCount(MaxRetryCount)
        .Build()).Done();
}
