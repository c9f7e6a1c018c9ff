import { memo, useEffect, useState } from 'react';
import { FlatList, Keyboard, Platform, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { toUpperCase } from '~/ui/kit/sections/SectionHeader';
import { Text } from '~/ui/kit/text/Text';
import { type AddToList, CarouselCard } from './CarouselCard';
import type { WidgetModel } from './widgetConfig';

type Props = { widget: WidgetModel; onAddToListPress: AddToList };

/** A horizontal list of cards with a title. */
export const WidgetView = memo(function WidgetView({ widget: { id, name, data }, onAddToListPress }: Props) {
  return (
    <View style={styles().widget}>
      <WidgetHeader name={name} />
      <FlatList
        horizontal
        data={data}
        keyExtractor={(item, index) => `${index}${item.name}`}
        renderItem={({ item, index }) => (
          <CarouselCard widgetId={id} item={item} index={index} onPressAction={onAddToListPress} />
        )}
        initialNumToRender={5}
        showsHorizontalScrollIndicator={false}
        style={styles().carousel}
        contentContainerStyle={styles().cards}
      />
    </View>
  );
});

function WidgetHeader({ name }: { name: string }) {
  const { HEADING_ACCESSIBILITY_TEXT, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  const hint = useIsKeyboardShown() ? ACCESSIBILITY_DOUBLE_TAP_ACTIVATE : '';
  return (
    <View style={styles().header}>
      <Text
        style={styles().title}
        role="heading"
        accessibilityLabel={`${name}. ${HEADING_ACCESSIBILITY_TEXT}. ${hint}`}
      >
        {toUpperCase(name)}
      </Text>
    </View>
  );
}

const [showEvent, hideEvent] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Starts with `true`: the widgets appear together with a focused text field. */
function useIsKeyboardShown(): boolean {
  const [isShown, setIsShown] = useState(true);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(showEvent, () => setIsShown(true)),
      Keyboard.addListener(hideEvent, () => setIsShown(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return isShown;
}

const styles = themed(() => ({
  widget: { minHeight: 268 },
  header: { minHeight: 40, justifyContent: 'center', marginStart: 16 },
  title: { color: '#555555', fontSize: 13, lineHeight: 18 },
  carousel: { flexGrow: 0, marginTop: 4 },
  // Space for the shadows of the buttons.
  cards: { paddingHorizontal: 8, paddingBottom: 4 },
}));
