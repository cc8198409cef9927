/*
 * Checks the repositories that keep models as JSON in the key store, in protected form or in
 * memory. Tests write through a repository and then look beneath it, at KeyStore, SecretStore or
 * the files in the data folder, to see what was really stored. Single repositories are bound to
 * one key when they are made, the others take an id with each call.
 */
namespace Framework.Tests.Repository;

public class RepositoryTests : HostFixture
{
    /// <summary>
    /// Reads the file anew at each use and gives empty text while there is none, so checks also
    /// work before the first write.
    /// </summary>
    private string Settings => File.Exists(SettingsFile) ? File.ReadAllText(SettingsFile) : "";
    private string SettingsFile => Path.Combine(DataFolder, "settings.json");

    [Fact]
    public void A_record_reaches_the_disk_with_each_change()
    {
        var repository = new LocalPrefsSingleRepository<Account>("login");
        Assert.Equal($"Object  {typeof(Account).FullName} not found", Assert.Throws<NullReferenceException>(repository.Require).Message);
        repository.Set(new Account { UserName = "ann" });
        Assert.Equal("""{"UserName":"ann","Email":null}""", KeyStore.Text("login"));
        // Nothing is called between Set and this check, so Set itself has to write the file.
        Assert.Contains("ann", Settings);
        Assert.Equal("ann", repository.Require().UserName);
        repository.Delete();
        Assert.DoesNotContain("ann", Settings);
        Assert.False(repository.Exists());
    }

    [Fact]
    public void A_key_without_text_exists_but_holds_no_model()
    {
        KeyStore.Set("empty", "");
        IModelRepository<Account> repository = new LocalPrefsRepository<Account>();
        // Exists asks for the key and Get for a model, so they differ when the stored text is
        // empty.
        Assert.True(repository.Exists("empty"));
        Assert.Null(repository.Get("empty"));
        Assert.Equal("Object with id=empty not found", Assert.Throws<NullReferenceException>(() => repository.Require("empty")).Message);
    }

    [Fact]
    public void A_secret_record_moves_out_of_the_plain_settings()
    {
        new LocalPrefsSingleRepository<Account>("login").Set(new Account { UserName = "ann" });
        var repository = new ProtectedSingleRepository<Account>("login");
        Assert.True(repository.Exists());
        Assert.Equal("ann", repository.Require().UserName);
        // By now the plain record has moved: it can be read through the protected repository,
        // while its key and its text are gone from the settings.
        Assert.DoesNotContain("ann", Settings);
        Assert.False(KeyStore.Has("login"));
        repository.Set(new Account { UserName = "bob" });
        Assert.Equal("bob", repository.Get()!.UserName);
        // Looks through all files directly in the data folder, so the protected copy may not hold
        // the name in readable form either.
        Assert.All(Directory.GetFiles(DataFolder), file => Assert.DoesNotContain("bob", File.ReadAllText(file)));
        repository.Delete();
        Assert.False(repository.Exists());
    }

    [Fact]
    public void A_damaged_record_counts_as_missing()
    {
        // JSON that breaks off. Get returns null, frees the key and keeps the text under
        // "login.bad".
        KeyStore.Set("login", "{ \"UserName\": ");
        Assert.Null(new LocalPrefsSingleRepository<Account>("login").Get());
        Assert.False(KeyStore.Has("login"));
        Assert.Equal("{ \"UserName\": ", KeyStore.Text("login.bad"));

        // Valid JSON, but an array where an object is needed, which counts as damaged too.
        SecretStore.Set("login", "[]");
        var secret = new ProtectedSingleRepository<Account>("login");
        Assert.Null(secret.Get());
        Assert.False(secret.Exists());
    }

    [Fact]
    public void Models_in_memory_need_an_id()
    {
        var repository = new MemoryRepository<Account>();
        Assert.Equal("id cannot be null or empty!", Assert.Throws<NullReferenceException>(() => repository.Set("", new Account())).Message);
        // Taken before the Set and still empty after it, so Keys returns a snapshot. A single
        // space is accepted as an id.
        var keys = repository.Keys;
        repository.Set(" ", new Account());
        Assert.Empty(keys);
        Assert.Equal([" "], repository.Keys);
        repository.Clear();
        Assert.Null(repository.Get(" "));
    }

    public class Account
    {
        public string? UserName { get; set; }
        public string? Email { get; set; }
    }
}
