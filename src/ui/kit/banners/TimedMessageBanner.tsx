import { memo, useEffect, useState } from 'react';
import { View } from 'react-native';
import { type BannerOptions, bannerManager } from '~/resources/notices';
import { announce } from '../announce';
import { Text } from '../text/Text';
import { useTimer } from '../useTimer';
import { messageBannerStyles } from './messageBannerStyles';

const DEFAULT_TIMEOUT_MS = 3000;

/** Shows the timed banners on a page or sheet. `bannerManager` passes each to the topmost `TimedMessageBanner`. */
export const TimedMessageBanner = memo(function TimedMessageBanner() {
  const [shown, setShown] = useState<BannerOptions>();
  const timer = useTimer();
  useEffect(() => {
    let latest: BannerOptions | undefined;
    const show = (options: BannerOptions | undefined) => {
      latest = options;
      setShown(options);
    };
    return bannerManager.register({
      renderBanner(options, isNew) {
        if (!options.message && !options.element) return;
        show(options);
        timer.start(() => show(undefined), options.timeout || DEFAULT_TIMEOUT_MS);
        if (options.message && isNew) announce(options.message, 'high');
        options.isAccepted?.then((isAccepted) => !isAccepted && latest === options && show(undefined));
      },
      getVisible: () => latest,
    });
  }, [timer]);

  if (!shown) return null;
  const { message, element, viewStyle, textStyle } = shown;
  return (
    // A plain message lets taps through to the header below it.
    <View style={[messageBannerStyles().messageBar, viewStyle]} pointerEvents={message ? 'none' : 'auto'} role="alert">
      {message ? <Text style={[messageBannerStyles().textBox, textStyle]}>{message}</Text> : element}
    </View>
  );
});
