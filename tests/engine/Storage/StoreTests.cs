/*
 * Checks what KeyStore, SecretStore and DeviceFacts still know after the engine host restarts on
 * real files. A test sets values through the static stores, may dispose the host and damage,
 * delete or lock a file in DataFolder, and then calls Restart so that the files are read again.
 * The result is judged by the values read back and, in some tests, by the files left behind or the
 * messages in Complaints.
 */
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
        // Joins the text of all files, so the secret may not stand readable in any of them.
        // Aggregate has no seed here and would throw on an empty folder.
        Assert.DoesNotContain("s3cret", Directory.GetFiles(DataFolder).Select(File.ReadAllText).Aggregate(string.Concat));
    }

    [Theory]
    [InlineData("{\"volume\": ")]
    [InlineData("")]
    public void Damaged_settings_are_set_aside_and_start_empty(string content)
    {
        KeyStore.Set("volume", 7);
        Host.Dispose();
        File.WriteAllText(Path.Combine(DataFolder, "settings.json"), content);
        Restart();
        Assert.Equal(0, KeyStore.Number("volume"));
        // Cut-off JSON and an empty file both count as damage, and each leaves exactly one file
        // set aside.
        Assert.Single(Directory.GetFiles(DataFolder, "*.bad"));
    }

    [Theory]
    [InlineData("secrets.bin", "garbage that is long enough to hold a nonce and a tag")]
    [InlineData("secrets.bin", "")]
    [InlineData("secrets.bin", null)]
    [InlineData("secrets.key", "short")]
    [InlineData("secrets.key", null)]
    [InlineData("secrets.copy", null)]
    public void Secrets_outlive_the_loss_of_any_file(string file, string? content)
    {
        SecretStore.Set("token", "s3cret");
        // Twice, because the copy must still be there after the first loss.
        for (var i = 0; i < 2; i++)
        {
            Host.Dispose();
            Spoil(file, content);
            Restart();
            Assert.Equal("s3cret", SecretStore.Text("token"));
        }
        // Losing the copy itself brings no complaint, while a lost main file or key has to be made
        // good from the copy and reported.
        Assert.Equal(file != "secrets.copy", Complaints.Exists(text => text.Contains("last good copy")));
    }

    [Fact]
    public void Secrets_that_are_lost_for_good_start_empty()
    {
        SecretStore.Set("token", "s3cret");
        Host.Dispose();
        Spoil("secrets.bin", "short");
        Spoil("secrets.copy", "short");
        Restart();
        Assert.False(SecretStore.Has("token"));
        // A store that had to start empty must still take and save new values.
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
        // FileShare.None shuts the restarting host out until this timer closes the stream after
        // 100 ms, so loading has to outwait the lock. The variable keeps the timer from being
        // collected before it fires.
        using var release = new Timer(_ => held.Dispose(), null, 100, Timeout.Infinite);
        Restart();
        Assert.Equal((7, "s3cret"), (KeyStore.Number("volume"), SecretStore.Text("token")));
    }

    [Fact]
    public void A_folder_that_cant_be_made_does_not_keep_the_engine_from_starting()
    {
        Host.Dispose();
        // A plain file stands where a parent folder is needed, so creating the folder fails.
        var file = Path.Combine(DataFolder, "file");
        File.WriteAllText(file, "");
        using var host = new EngineHost(new HostOptions { DataFolder = Path.Combine(file, "folder") });
        KeyStore.Set("volume", 7);
        SecretStore.Set("token", "s3cret");
        host.Frame();
        Assert.Equal((7, "s3cret"), (KeyStore.Number("volume"), SecretStore.Text("token")));
        Assert.Contains("nothing will be saved", Complaints[0]);
    }

    [Fact]
    public void Only_the_user_may_read_the_secrets()
    {
        SecretStore.Set("token", "s3cret");
        // GetUnixFileMode isn't supported on Windows.
        if (OperatingSystem.IsWindows()) return;
        var files = Directory.GetFiles(DataFolder, "secrets.*");
        Assert.Equal(3, files.Length);
        foreach (var file in files) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    private void Spoil(string file, string? content)
    {
        if (content == null) File.Delete(Path.Combine(DataFolder, file));
        else File.WriteAllText(Path.Combine(DataFolder, file), content);
    }
}
