namespace Noxel;

/// <summary>Where the log goes until a remote configuration says something else.</summary>
internal static class LogConfig
{
    /// <summary>The collector may be absent. The engine's own lines stay here: the shell's handler passes on what matters.</summary>
    public const string XML = """
        <config activeLogger="framework">
          <nlog>
            <targets>
              <target name="console" type="EngineConsole"/>
              <target name="collector" type="LogCollector" project="noxel" platform="windows"/>
            </targets>
            <rules>
              <logger name="Engine" minlevel="Info" writeTo="console" final="true"/>
              <logger name="*" minlevel="Info" writeTo="console,collector"/>
            </rules>
          </nlog>
        </config>
        """;
}
