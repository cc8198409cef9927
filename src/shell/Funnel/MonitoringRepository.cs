/*
 * Stores one MonitoringInfo in local preferences under the name "monitoringInfo".
 */
namespace Noxel.Monitoring;

public sealed class MonitoringRepository() : DereDud.Repository.LocalPrefsSingleRepository<MonitoringInfo>("monitoringInfo");
