import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import type { DisplayAd as Ad } from '~/actions/ads/displayAdService';
import { isFromSite } from '~/platform/allowedOrigins';
import { canShowWebPages, WebPage } from '~/platform/WebPage';
import { themed } from '~/resources/themed';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { PositionRecorder } from '~/ui/kit/intendedTaps';
import { Text } from '~/ui/kit/text/Text';
import type { DisplayAdProps } from '~/ui/slots/slots';
import { addAdvertisedProduct } from './addAdvertisedProduct';
import { getWrappedHtml, MESSAGE_RELAY_SCRIPT, readAdMessage } from './adPage';

/** An advertisement above the customer's default list. Hidden in a store, so as not to distract. */
export const DisplayAd = (props: DisplayAdProps) =>
  useSelector(canShowAd) && canShowWebPages() ? <LoadedAd {...props} /> : null;

const canShowAd = (state: IAppState) => isCurrentListDefaultListSelector(state) && !getIsJ4InstoreModeEnabled(state);

const DEFAULT_HEIGHT = 50;
const MAX_HEIGHT = 1000;

function LoadedAd({ slotName, size }: DisplayAdProps) {
  const dispatch = useAppDispatch();
  const { marketplaceSite } = useServices();
  const baseUrl = marketplaceSite.getBaseUrl();
  const ad = useAd(slotName);
  const [isVisible, setIsVisible] = useState(true);
  const creativeId = ad?.creativeId ?? '';
  const onMessage = useCallback(
    (text: string, address: string) => {
      if (!isFromSite(address, baseUrl)) return;
      const { product, hideComponent } = readAdMessage(text);
      if (hideComponent) setIsVisible(false);
      if (product) void dispatch(addAdvertisedProduct(product, creativeId));
    },
    [dispatch, baseUrl, creativeId],
  );

  const sizeStyle = size
    ? { aspectRatio: size.width / size.height, maxHeight: MAX_HEIGHT }
    : { height: DEFAULT_HEIGHT };
  return (
    <>
      <PositionRecorder causes={[ad, isVisible]} />
      {ad?.content && (
        <View style={[styles().ad, !isVisible && styles().hidden]} testID="DisplayAdMainView">
          <View style={sizeStyle}>
            <WebPage
              source={{ html: getWrappedHtml(ad.content), baseUrl }}
              originWhitelist={allOrigins}
              injectedScript={MESSAGE_RELAY_SCRIPT}
              isScrollable={false}
              onMessage={onMessage}
              testID={`${slotName}-DisplayAdWebview`}
            />
          </View>
          <Text style={styles().label}>Sponsored</Text>
        </View>
      )}
    </>
  );
}

const allOrigins = ['*'];

function useAd(slotName: string): Ad | undefined {
  const { displayAdService } = useServices();
  const [ad, setAd] = useState<Ad>();
  useEffect(() => {
    let isCurrent = true;
    void displayAdService.getAd(slotName).then((found) => {
      if (isCurrent) setAd(found);
    });
    return () => {
      isCurrent = false;
    };
  }, [displayAdService, slotName]);
  return ad;
}

const styles = themed((theme) => ({
  ad: { overflow: 'hidden', backgroundColor: theme.backgroundColor },
  hidden: { display: 'none' },
  label: { alignSelf: 'flex-end', marginEnd: 16, paddingVertical: 4, color: '#555555', fontSize: 11, lineHeight: 14 },
}));
