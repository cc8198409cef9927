/*
 * Checks that numbers and dates are formatted alike under a Swedish and an Arabic system culture,
 * in the test's own thread, in a posted call and in a new thread, while a host lives.
 */
using System.Globalization;

namespace Engine.Tests;

public class CultureTests
{
    [Theory]
    [InlineData("sv-SE")]
    [InlineData("ar-SA")]
    public void Numbers_and_dates_are_written_alike_in_every_system_language(string language)
    {
        var (before, folder) = (CultureInfo.CurrentCulture, Directory.CreateTempSubdirectory("engine-test").FullName);
        var system = CultureInfo.CurrentCulture = new CultureInfo(language);
        try
        {
            var written = new List<string>();
            using (var host = new EngineHost(new HostOptions { DataFolder = folder }))
            {
                written.Add(Text());
                MainQueue.Post(() => written.Add(Text()));
                host.Frame();
                // UnsafeStart does not pass on the execution context, which carries the current
                // culture, so this thread shows the default for new threads.
                var thread = new Thread(() => written.Add(Text()));
                thread.UnsafeStart();
                thread.Join();
                Assert.Equal(language, DeviceFacts.Locale);
            }
            Assert.Equal(["-1.5 05/01/2026", "-1.5 05/01/2026", "-1.5 05/01/2026"], written);
            // Disposing the host has to bring back the very same culture object.
            Assert.Same(system, CultureInfo.CurrentCulture);
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
            Directory.Delete(folder, recursive: true);
        }

        static string Text() => $"{-1.5} {new DateOnly(2026, 5, 1)}";
    }
}
