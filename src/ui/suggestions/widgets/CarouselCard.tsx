import { memo, useEffect, useState } from 'react';
import { Image, Pressable, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { activeItemNamesSelector } from '~/selectors/keywordRecommendations';
import type { IAppState } from '~/state/state';
import { ADD_TO_LIST, itemSuffix, WidgetEventSubscription } from '~/state/suggestions/widgetEvents';
import type { WidgetId, WidgetItem } from '~/state/suggestions/widgetItems';
import { Text } from '~/ui/kit/text/Text';
import { useCardWidth } from '~/ui/kit/text/textSizeFactor';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { AccessibleCard } from './AccessibleCard';
import { CARD_IMAGE_SIZE, defaultImageUrl } from './dataProviders';

export type AddToList = (card: { item: WidgetItem; index: number; widgetId: WidgetId }) => void;

type Props = { widgetId: WidgetId; item: WidgetItem; index: number; onPressAction: AddToList };

/** An item that a tap adds to the list. Also marks the item as added if another card of the same name adds it. */
export const CarouselCard = memo(function CarouselCard({ widgetId, item, index, onPressAction }: Props) {
  const { ACCESSIBILITY_IMAGE, NSL_OF } = getLocalizedConstants();
  const { name, imageUrl, isInActiveList = false } = item;
  const [isAdded, setIsAdded] = useState(isInActiveList);
  useEffect(() => {
    const key = WidgetEventSubscription.addEventListener(ADD_TO_LIST, () => setIsAdded(true), itemSuffix(name));
    return () => WidgetEventSubscription.removeEventListener(key);
  }, [name]);
  // The event isn't enough: after a tap on a completion, the cards mount only after the event.
  const isOnList = useSelector((state: IAppState) => activeItemNamesSelector(state).has(itemSuffix(name)));
  const [wasOnList, setWasOnList] = useState(isOnList);
  if (isOnList !== wasOnList) {
    setWasOnList(isOnList);
    // Offer the item again if the service has rejected it.
    if (!isOnList) setIsAdded(false);
  }

  const add = () => onPressAction({ item, index, widgetId });
  return (
    <AccessibleCard name={name} onActivate={add} style={[styles().card, { width: useCardWidth(CARD_IMAGE_SIZE) }]}>
      <View
        style={styles().content}
        role="img"
        accessibilityLabel={`${name}. ${ACCESSIBILITY_IMAGE} ${NSL_OF} ${name}.`}
      >
        <Image source={{ uri: imageUrl || defaultImageUrl }} style={styles().image} />
        <Text style={styles().name} numberOfLines={2}>
          {name}
        </Text>
      </View>
      <AddToListButton isPressed={isAdded || isOnList} onPress={add} />
    </AccessibleCard>
  );
});

function AddToListButton({ isPressed, onPress }: { isPressed: boolean; onPress: () => void }) {
  const texts = getLocalizedConstants();
  const caption = isPressed ? texts.ADDED_TO_LIST : texts.ADD_TO_LIST;
  const hint = isPressed ? '' : texts.ACCESSIBILITY_DOUBLE_TAP_ADD_TO_LIST;
  return (
    <Pressable
      style={styles().touchArea}
      accessible={false} // Phones read the button as part of its card.
      accessibilityRole="button"
      accessibilityLabel={`${caption}. ${texts.BUTTON_ACCESSIBILITY_TEXT} ${hint}`}
      disabled={isPressed}
      onPress={onPress}
    >
      <View style={[styles().button, isPressed && styles().added]}>
        <Text style={styles().caption}>{caption}</Text>
      </View>
    </Pressable>
  );
}

const BUTTON_HEIGHT = 34;
const styles = themed(() => ({
  card: { marginHorizontal: 8 },
  content: { flexGrow: 1, minHeight: 176 },
  image: { alignSelf: 'center', width: CARD_IMAGE_SIZE, height: CARD_IMAGE_SIZE, resizeMode: 'contain' },
  name: { padding: 4, fontSize: 15, lineHeight: 18 },
  touchArea: touchTargetFor(CARD_IMAGE_SIZE, BUTTON_HEIGHT),
  button: {
    minHeight: BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#D5D9D9',
    borderRadius: 8,
    backgroundColor: '#fff',
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.2)',
  },
  added: { borderColor: '#008296', backgroundColor: '#EDFDFF' },
  caption: { color: '#0f1111', fontSize: 13, lineHeight: 18, textAlign: 'center' },
}));
