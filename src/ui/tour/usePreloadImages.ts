import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { endEvent, ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { getImageManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { messageOf } from '~/sdk/http/requestError';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useLatest } from '~/ui/kit/useLatest';

type Options = {
  /** Empty if nothing will be shown. */
  images: readonly ImageKey[];
  eventName: string;
  onFailure: () => void;
};

/** Downloads images before they are shown. Returns whether all are ready. */
export function usePreloadImages({ images, ...options }: Options): boolean {
  const dispatch = useAppDispatch();
  const latest = useLatest(options);
  const [loaded, setLoaded] = useState<readonly ImageKey[]>();
  useEffect(() => {
    if (images.length === 0) return;
    const { eventName } = latest.current;
    dispatch(preload(images, eventName)).then(
      () => setLoaded(images),
      () => latest.current.onFailure(),
    );
  }, [dispatch, images, latest]);
  return loaded === images;
}

/** Records the event at once and after each image. A sink takes it only once: later calls retry a failed sink. */
const preload =
  (images: readonly ImageKey[], eventName: string): AppThunk<Promise<void>> =>
  async (_, __, { listApi, clock }) => {
    const startTime = clock.now();
    const event = listApi.startSDKMetricEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY);
    const recordDone = () => {
      event.setDelay(clock.now() - startTime);
      ignoreResult(event.recordDone(true));
    };
    const downloads = images.map(async (image) => {
      try {
        await Image.prefetch(getImageManager().getImbraUri(image));
        recordDone();
      } catch (error) {
        endEvent(event, messageOf(error));
        throw error;
      }
    });
    recordDone();
    await Promise.all(downloads);
  };
