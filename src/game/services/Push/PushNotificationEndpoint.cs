namespace DereDud.FirebaseEx.Api;

public sealed class PushNotificationEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    /// <summary>Sends the server the address of this device for push messages, without waiting for the answer.</summary>
    public void SaveFirebaseToken(string firebaseToken) => _apiClient.Request(ApiRequest.Create("pushNotification/saveToken")
        .AddParam("firebaseToken", firebaseToken)
        .MaxRetryCount(MaxRetryCount)
        .Build()).Done();
}
