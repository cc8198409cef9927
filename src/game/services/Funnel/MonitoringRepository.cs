/*
 * Stores one MonitoringInfo through the local preferences base class, under "monitoringInfo".
 */
using DereDud.Repository;

namespace Noxel.Monitoring;

public sealed class MonitoringRepository() : LocalPrefsSingleRepository<MonitoringInfo>("monitoringInfo");
