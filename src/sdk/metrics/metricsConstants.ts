/** Which of the two analytics sinks get an event. */
export const PUBLISH_SINK_CONFIG = { OSTREL_ONLY: 0, QUARN_ONLY: 1, BOTH_QUARN_OSTREL: 2 } as const;
export type PublishSinkConfig = (typeof PUBLISH_SINK_CONFIG)[keyof typeof PUBLISH_SINK_CONFIG];
