/** Events that wait for a connection, and since when the device is offline. */
export type MetricState = { readonly metricQueue: readonly unknown[]; readonly offlineStartTime: number };
