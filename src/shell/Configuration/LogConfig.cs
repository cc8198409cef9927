namespace Noxel;

/// <summary>Where the log goes until a remote configuration says something else. The file on the disk is kept in any case.</summary>
internal static class LogConfig
{
    public const string XML = """
        <config activeLogger="framework">
          <nlog>
            <targets><target name="console" type="EngineConsole"/></targets>
            <rules><logger name="*" minlevel="Info" writeTo="console"/></rules>
          </nlog>
        </config>
        """;
}
