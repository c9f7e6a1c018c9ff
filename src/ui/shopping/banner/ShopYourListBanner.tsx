/** The bar above the list that opens the store selection, and the parts it shares with `ShopYourListBannerV2`. */
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { MAX_TEXT_SCALE, useTextSizeFactor } from '~/ui/kit/text/textSizeFactor';
import { touchTargetFor } from '~/ui/kit/touchTarget';

type Props = { linkText: string; onOpenUpStoreSelector: () => void };

export function ShopYourListBanner({ linkText, onOpenUpStoreSelector }: Props) {
  const texts = getLocalizedConstants();
  const { SHOP_YOUR_LIST, ACCESSIBILITY_BUTTON, ACCESSIBILITY_OPENS_A_NEW_PAGE } = texts;
  const label = [
    SHOP_YOUR_LIST,
    ACCESSIBILITY_BUTTON,
    ACCESSIBILITY_OPENS_A_NEW_PAGE,
    texts.ACCESSIBILITY_DOUBLE_TAP_ACTIVATE,
  ];
  return (
    <Bar
      button={
        <ShopYourListButton
          text={SHOP_YOUR_LIST}
          accessibilityText={label.join(' - ')}
          onPress={onOpenUpStoreSelector}
        />
      }
    >
      <Text style={barStyles().title} numberOfLines={2}>
        {texts.GROCERY_MADE_EASY}
      </Text>
      <Text style={barStyles().muted} numberOfLines={2}>
        {linkText}
      </Text>
    </Bar>
  );
}

/** Two lines of text with a button next to them, or below them if the space is too narrow. */
export const Bar = ({ children, button }: { children: ReactNode; button?: ReactNode }) => (
  <View style={barStyles().bar}>
    <View style={[barStyles().texts, { flexBasis: 150 * useTextSizeFactor(MAX_TEXT_SCALE) }]}>{children}</View>
    {button}
  </View>
);

type ButtonProps = { text: string; accessibilityText: string; accessible?: boolean; onPress: () => void };

export const ShopYourListButton = ({ text, accessibilityText, accessible = true, onPress }: ButtonProps) => (
  <Pressable
    style={barStyles().touchArea}
    accessible={accessible}
    accessibilityRole="button"
    accessibilityLabel={accessibilityText}
    onPress={onPress}
  >
    <View style={barStyles().button}>
      <Text style={barStyles().buttonText}>{text}</Text>
    </View>
  </Pressable>
);

export const barStyles = themed((theme) => ({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: 12,
    rowGap: 4,
    minHeight: 60,
    paddingVertical: 4,
    paddingStart: 18,
    paddingEnd: 16,
  },
  texts: { flexGrow: 1, flexShrink: 1 },
  title: { color: theme.secondaryHeaderColor, fontFamily: theme.fontFamilyBold, fontSize: 14, lineHeight: 18 },
  muted: { color: '#6c7778', fontSize: 13, lineHeight: 18 },
  touchArea: { flexShrink: 1, ...touchTargetFor(110, 34) },
  button: {
    minWidth: 110,
    minHeight: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1.6,
    borderColor: '#a6a6a6',
    borderRadius: 5,
  },
  buttonText: { color: theme.secondaryHeaderColor, fontSize: 13, lineHeight: 18 },
}));
