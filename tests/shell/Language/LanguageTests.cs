/*
 * Tests the loading of translations and the choice of a language from the device's locale. The
 * fixture's content is made here: reading ContentFolder writes a language configuration and two
 * English translation files below DataFolder. L10nLoader merges those files into L10nService, and
 * DeviceLangService matches the current culture against the configuration.
 */
using Framework.Tests;

namespace Noxel.Tests.Shell.Language;

public class LanguageTests : HostFixture
{
    protected override string ContentFolder
    {
        get
        {
            var folder = Path.Combine(DataFolder, "content");
            // "pt-BR" leads to a language and plain "pt" to "none", which shows whether the full
            // locale is looked up before its first part.
            Write("Configs/Langs.xml", """<config><languages><lang id="pt-BR" lang="pt"/><lang id="pt" lang="none"/></languages></config>""");
            Write("Embeded/Translations/langUiEn.xml", """
                <config>
                  <lang name="en"><message key="yes">Yes</message><plural key="days"><form>day</form><form>days</form></plural><message>lost</message></lang>
                  <lang name="ru"><message key="no">Net</message></lang>
                </config>
                """);
            // This file repeats the key "yes", so the merged text shows which file wins.
            Write("Embeded/Translations/langMoreEn.xml", """<config><lang name="en"><message key="yes">Yes!</message></lang></config>""");
            return folder;

            void Write(string file, string text)
            {
                var path = Path.Combine(folder, file);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllText(path, text);
            }
        }
    }

    [Fact]
    public void Texts_of_all_files_are_merged_and_a_missing_file_is_an_error()
    {
        // The registry is one static instance and may still hold data from an earlier test.
        Noxel.Descriptor.DescriptorRegistry.Instance.Clear();
        IoCFilter.Configure(Container);
        var loader = Container.Resolve<L10nLoader>();
        loader.Languages = [Lang.EN];
        Assert.Null(Wait(loader.LoadEmbededLangs("Ui", "More").Then(() => true)).Error);
        var texts = Container.Resolve<L10nService>();
        Assert.Equal("Yes! 2 days", texts.Message("#yes") + " 2 " + texts.Plural("#days", 2));
        // The "ru" section lies in an English file, and only EN was requested, so its key must
        // stay unknown.
        Assert.False(texts.HasTranslation("no"));
        Assert.NotNull(Wait(loader.LoadEmbededLangs("Ui", "Absent").Then(() => true)).Error);
    }

    /// <summary>
    /// "de-CH" is not in the configuration and is found by its language, while "ja-JP" falls back
    /// to English.
    /// </summary>
    [Theory]
    [InlineData("pt-BR", Lang.PT)]
    [InlineData("de-CH", Lang.DE)]
    [InlineData("ja-JP", Lang.EN)]
    public void The_devices_locale_decides_the_language(string locale, Lang expected)
    {
        // The culture outlives the test on its thread, so both values are put back even after a
        // failed assertion.
        var (culture, uiCulture) = (System.Globalization.CultureInfo.CurrentCulture, System.Globalization.CultureInfo.CurrentUICulture);
        try
        {
            System.Globalization.CultureInfo.CurrentCulture = System.Globalization.CultureInfo.CurrentUICulture = new(locale);
            var service = new DeviceLangService();
            service.LoadDeviceLangConfig("Configs/Langs");
            Assert.Equal(expected, service.GetDeviceLang());
        }
        finally
        {
            (System.Globalization.CultureInfo.CurrentCulture, System.Globalization.CultureInfo.CurrentUICulture) = (culture, uiCulture);
        }
    }

    [Fact]
    public void A_missing_language_configuration_is_an_error() => Assert.Equal("Not found device lang config! Path=Configs/None",
        Assert.ThrowsAny<Exception>(() => new DeviceLangService().LoadDeviceLangConfig("Configs/None")).Message);
}
