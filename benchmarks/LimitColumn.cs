/*
 * Adds a column to the benchmark table that shows the LimitAttribute of each method and marks a
 * median above it. LimitOf reads the attribute by reflection; a null from it means that the method
 * has no limit, and the other members build on that.
 */
using System.Globalization;
using System.Reflection;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;

namespace Benchmarks;

/// <summary>The limit of each method, and whether its median keeps it.</summary>
internal sealed class LimitColumn : IColumn
{
    public string Id => nameof(LimitColumn);
    public string ColumnName => "Limit";
    public bool AlwaysShow => false;
    public ColumnCategory Category => ColumnCategory.Custom;
    public int PriorityInCategory => 0;
    public bool IsNumeric => false;
    public UnitType UnitType => UnitType.Dimensionless;
    public string Legend => "Most that the median may be";

    public string GetValue(Summary summary, BenchmarkCase benchmark)
    {
        if (LimitOf(benchmark) is not { } limit) return "-";
        var text = limit.ToString(CultureInfo.InvariantCulture) + " ms";
        // Statistics are in nanoseconds and limits in milliseconds, hence the factor: a limit of 5
        // allows 5,000,000 ns, and a median of 6,200,000 gives "5 ms EXCEEDED". A median equal to
        // the limit passes, and without results the limit stands alone.
        return summary[benchmark]?.ResultStatistics is { } result && result.Median > limit * 1e6 ? text + " EXCEEDED" : text;
    }

    public string GetValue(Summary summary, BenchmarkCase benchmark, SummaryStyle style) => GetValue(summary, benchmark);

    public bool IsDefault(Summary summary, BenchmarkCase benchmark) => LimitOf(benchmark) == null;

    public bool IsAvailable(Summary summary) => summary.BenchmarksCases.Any(benchmark => LimitOf(benchmark) != null);

    private static double? LimitOf(BenchmarkCase benchmark) =>
        benchmark.Descriptor.WorkloadMethod.GetCustomAttribute<LimitAttribute>()?.Milliseconds;
}
