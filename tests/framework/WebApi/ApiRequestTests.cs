/*
 * Checks small rules of requests, tokens and error answers without a server: each test builds one
 * object directly and reads its properties.
 */
namespace Framework.Tests.Api;

public class ApiRequestTests
{
    [Fact]
    public void A_builder_has_sensible_defaults()
    {
        var request = ApiRequest.Create("user/me").Build();
        Assert.Equal((-1, 30, true, false, false, true),
            (request.RetryCount, request.TimeoutSec, request.FireEventOnError, request.IgnoreAuth, request.IgnoreProtection, request.RetryOnDuplicate));
    }

    /// <summary>
    /// A budget of -1 sets no limit: it allows a retry and is still -1 afterwards. A budget of 1
    /// drops to 0. A budget of 0 stays 0, since one step further down would make it unlimited.
    /// </summary>
    [Theory]
    [InlineData(-1, true, -1)]
    [InlineData(1, true, 0)]
    [InlineData(0, false, 0)]
    public void Resending_spends_a_limited_budget(int budget, bool canRetry, int left)
    {
        var request = ApiRequest.Create("a").MaxRetryCount(budget).Build();
        Assert.Equal(canRetry, request.CanRetry);
        request.UpdateRetrying(true);
        Assert.Equal(left, request.RetryCount);
    }

    [Fact]
    public void A_token_with_less_than_a_minute_left_counts_as_expired()
    {
        Assert.True(new Token("t", 59).Expired);
        Assert.False(new Token("t", 120).Expired);
    }

    [Theory]
    [InlineData("""{"c":1003,"m":"old"}""", true)]
    [InlineData("""{"m":"proxy"}""", false)]
    public void Only_a_code_marks_an_error_of_the_api(string json, bool fromApi) =>
        Assert.Equal(fromApi, Json.Parse<ErrorResponse>(json).FromApi);
}
