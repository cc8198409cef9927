namespace Engine.Tests;

public class StoreTests : HostFixture
{
    [Fact]
    public void Settings_and_secrets_outlive_the_host()
    {
        KeyStore.Set("volume", 7);
        KeyStore.Set("name", "Ännchen");
        SecretStore.Set("token", "s3cret");
        var id = DeviceFacts.Id;
        Restart();
        Assert.Equal((7, "Ännchen", "s3cret"), (KeyStore.Number("volume"), KeyStore.Text("name"), SecretStore.Text("token")));
        Assert.Equal(id, DeviceFacts.Id);
        Assert.DoesNotContain("s3cret", Directory.GetFiles(DataFolder).Select(File.ReadAllText).Aggregate(string.Concat));
    }

    [Theory]
    [InlineData("settings.json", "{\"volume\": ")]
    [InlineData("settings.json", "")]
    [InlineData("secrets.bin", "garbage that is long enough to hold a nonce and a tag")]
    [InlineData("secrets.bin", "")]
    [InlineData("secrets.key", "short")]
    public void A_damaged_file_is_set_aside_and_the_store_starts_empty(string file, string content)
    {
        KeyStore.Set("volume", 7);
        SecretStore.Set("token", "s3cret");
        Host.Dispose();
        File.WriteAllText(Path.Combine(DataFolder, file), content);
        Restart();
        Assert.Equal(file == "settings.json" ? 0 : 7, KeyStore.Number("volume"));
        Assert.Equal(file == "settings.json" ? "s3cret" : "", SecretStore.Text("token"));
        Assert.Single(Directory.GetFiles(DataFolder, "*.bad"));
        SecretStore.Set("token", "new");
        Restart();
        Assert.Equal("new", SecretStore.Text("token"));
    }

    [Theory]
    [InlineData("settings.json")]
    [InlineData("secrets.bin")]
    [InlineData("secrets.key")]
    public void A_file_that_another_program_holds_for_a_moment_is_not_lost(string file)
    {
        KeyStore.Set("volume", 7);
        SecretStore.Set("token", "s3cret");
        Host.Dispose();
        var held = new FileStream(Path.Combine(DataFolder, file), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using var release = new Timer(_ => held.Dispose(), null, 100, Timeout.Infinite);
        Restart();
        Assert.Equal((7, "s3cret"), (KeyStore.Number("volume"), SecretStore.Text("token")));
    }

    [Fact]
    public void Only_the_user_may_read_the_secrets()
    {
        SecretStore.Set("token", "s3cret");
        if (OperatingSystem.IsWindows()) return;
        foreach (var file in new[] { "secrets.bin", "secrets.key" })
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(DataFolder, file)));
    }
}
