/** Shows the products that the chosen store has for an item. */

import { useRef } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { AvailabilityStatus } from '~/sdk/model/enumerations';
import { EVENT, type EventName } from '~/state/metrics/events';
import { useAppStore, useServices } from '~/ui/kit/appStore';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';
import { ProductCard } from '../ProductCard';
import { AisleText } from './AisleText';
import { type ProductDetails, toProductDetails } from './productDetails';

type Props = SlotProps['InstoreRecommendationCarousel'];

/**
 * Unlike the tab's variant, this one records through the metrics service and shows the given list
 * as it is.
 */
export function CSINRecommendationCarousel({ item, itemIndex, recommendedCSINItemList }: Props) {
  const { metrics } = useServices();
  const record = (eventName: EventName) =>
    metrics
      .startLogQuarn(eventName)
      .addItemProperties(item, itemIndex)
      .addRawData({ numberOfCsinRecommendations: recommendedCSINItemList.length })
      .recordEvent();
  return <Carousel itemId={item.id} products={recommendedCSINItemList} record={record} />;
}

/** For a shopping tab: shows the products of its brand, if known. */
export function TabCSINRecommendationCarousel({ item, recommendedCSINItemList, brandId = '' }: Props) {
  const { dispatch, getState } = useAppStore();
  const record = (eventName: EventName) =>
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) =>
        event
          .addItemProperties(item, getState())
          .addRawData({ numberOfCsinRecommendations: recommendedCSINItemList.length }),
      ),
    );
  // Undefined if the item has no brand details or the brand has no entry; the item's own list then
  // takes over. An empty list for the brand counts as known, because ?? falls back only on null
  // and undefined.
  const brandProducts = item.allBrandRecommendationDetails?.productRecommendationMap[brandId];
  return <Carousel itemId={item.id} products={brandProducts ?? item.productRecommendationList ?? []} record={record} />;
}

/**
 * The products stay unknown here, because toProductDetails reads each field and puts an empty
 * string where one is missing.
 */
type CarouselProps = { itemId: string; products: readonly unknown[]; record: (eventName: EventName) => void };

/**
 * Draws one card per product, in the order given, since a Map keeps insertion order. The index
 * also prevents lost cards: two products "A" of item "7" get the keys "7-A-0" and "7-A-1", where a
 * shared key would let the second replace the first.
 */
function Carousel({ itemId, products, record }: CarouselProps) {
  // Add the index to the key: a store may list a product twice.
  const cards = new Map(
    products.map(toProductDetails).map((product, index) => [`${itemId}-${product.csin}-${index}`, product]),
  );
  // A ref keeps the set across renders, and changing it causes no new render. A carousel that is
  // mounted again starts with an empty set.
  const recorded = useRef(new Set<EventName>());
  // Touches and drags repeat while the customer scrolls, so each event name goes out at most once
  // per mounted carousel.
  const recordOnce = (eventName: EventName) => {
    if (recorded.current.has(eventName)) return;
    recorded.current.add(eventName);
    record(eventName);
  };
  return (
    <View style={styles().strip}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        onTouchStart={() => recordOnce(EVENT.IN_STORE_PRODUCT_RECOMMENDATIONS_SCROLLED)}
        onScrollEndDrag={() => recordOnce(EVENT.IN_STORE_PRODUCT_RECOMMENDATIONS_SCROLL_END)}
      >
        {[...cards].map(([key, product]) => (
          <Card key={key} {...product} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Takes out the fields that need work here and passes the rest on to ProductCard unchanged. A
 * percentage of "15%" becomes "Save 15%", while an empty one stays empty, so the label never
 * stands alone.
 */
function Card({ savingsInPercent, dealBadgeUrl, itemImageUrl, availability, aisle, ...product }: ProductDetails) {
  const { SAVE, IN_STOCK, OUT_OF_STOCK } = getLocalizedConstants();
  const isInStock = availability === AvailabilityStatus.IN_STOCK;
  // An empty availability gives an empty text, not "out of stock". Any other status except
  // IN_STOCK reads as out of stock. The result is a string in each case, which toUpperCase below
  // relies on.
  const stock = isInStock ? IN_STOCK : availability && OUT_OF_STOCK;
  return (
    <ProductCard
      {...product}
      imageUrl={itemImageUrl}
      savings={savingsInPercent && `${SAVE} ${savingsInPercent}`}
      imageOverlay={dealBadgeUrl !== '' && <Image source={{ uri: dealBadgeUrl }} style={styles().badge} />}
      afterSavings={
        <Text style={[styles().stock, isInStock ? styles().inStock : styles().outOfStock]}>{stock.toUpperCase()}</Text>
      }
    >
      {isInStock && <AisleText>{aisle}</AisleText>}
    </ProductCard>
  );
}

const styles = themed((theme) => ({
  strip: { borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
  badge: { position: 'absolute', top: -4, end: -4, width: 20, height: 20 },
  stock: { fontFamily: theme.fontFamilyBold, fontSize: 11, lineHeight: 18 },
  inStock: { color: theme.inStockTextColor },
  outOfStock: { color: theme.outOfStockTextColor },
}));
