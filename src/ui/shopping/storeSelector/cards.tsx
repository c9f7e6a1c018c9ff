import type { ReactNode } from 'react';
import { ActivityIndicator, Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { useCardWidth } from '~/ui/kit/text/textSizeFactor';
import { colors, sideMargin } from './designTokens';
import type { PlaceDetails } from './placeDetails';

/** A row of cards that scrolls horizontally. `heading` is for screen readers only. */
export const CardRow = ({ heading, children }: { heading: string; children: ReactNode }) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    contentContainerStyle={styles().row}
  >
    <View style={styles().heading} accessible accessibilityLabel={heading} />
    {children}
  </ScrollView>
);

type CardProps = {
  isChosen: boolean;
  isOffered?: boolean;
  isBusy?: boolean;
  accessibilityLabel: string;
  onPress: () => void;
};

function CardBase({
  isChosen,
  isOffered = true,
  isBusy = false,
  width,
  variantStyle,
  children,
  ...touch
}: CardProps & CardContentProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected: isChosen, disabled: !isOffered, busy: isBusy }}
      disabled={!isOffered}
      style={[styles().card, variantStyle, { width }, isChosen && isOffered && styles().chosen]}
      {...touch}
    >
      {children}
      {isBusy && (
        <View style={styles().busy} testID="spinner">
          <ActivityIndicator size="large" color="white" />
        </View>
      )}
    </Pressable>
  );
}
type CardContentProps = { width: number; variantStyle: object; children: ReactNode };

export const CardBrand = ({ image, ...card }: CardProps & { image: string }) => (
  <CardBase width={119} variantStyle={styles().brand} {...card}>
    <Image source={{ uri: image }} style={styles().logo} resizeMode="contain" />
  </CardBase>
);

export const CardRole = ({ title, description, ...card }: CardProps & { title: string; description: string }) => (
  <CardBase width={useCardWidth(119)} variantStyle={styles().role} {...card}>
    <Text style={styles().title}>{title}</Text>
    <Text style={styles().line}>{description}</Text>
  </CardBase>
);

type PlaceCardProps = Omit<CardProps, 'isOffered'> & { details: PlaceDetails; texts: ShoppingTexts };

export function CardAddress({ details, texts, ...card }: PlaceCardProps) {
  const { name, street, cityLine, isOffered } = details;
  const variantStyle = !isOffered && styles().unavailable;
  return (
    <CardBase width={useCardWidth(149)} variantStyle={styles().place} isOffered={isOffered} {...card}>
      <Text style={[styles().title, variantStyle]}>{name}</Text>
      <Text style={[styles().line, variantStyle]}>{street}</Text>
      <Text style={[styles().line, variantStyle]}>{cityLine}</Text>
      {!isOffered && <Text style={[styles().line, variantStyle]}>{texts.storeSelectorCardAddressUnavailable}</Text>}
    </CardBase>
  );
}

export function CardStore({ details, texts, ...card }: PlaceCardProps) {
  const { name, distance, street, cityLine, isOffered } = details;
  const small = [styles().line, styles().small, styles().unavailable];
  return (
    <CardBase width={useCardWidth(149)} variantStyle={styles().place} isOffered={isOffered} {...card}>
      <Text style={[styles().title, !isOffered && styles().unavailable]}>{name}</Text>
      {isOffered ? (
        <>
          {distance && <Text style={styles().line}>{distance}</Text>}
          <Text style={styles().line}>{street}</Text>
          <Text style={styles().line}>{cityLine}</Text>
        </>
      ) : (
        <>
          <Text style={small}>{texts.storeSelectorCardStoreNorraSupport}</Text>
          <Text style={small}>{texts.storeSelectorCardStoreComingSoon}</Text>
        </>
      )}
    </CardBase>
  );
}

const styles = themed((theme) => ({
  row: { gap: 6, paddingHorizontal: sideMargin },
  heading: { position: 'absolute', width: 1, height: 1 },
  card: {
    overflow: 'hidden',
    paddingHorizontal: 9,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.lightGray,
    backgroundColor: theme.backgroundColor,
  },
  chosen: { borderColor: colors.orange, backgroundColor: colors.lightOrange },
  brand: { height: 47, alignItems: 'center', justifyContent: 'center' },
  role: { minHeight: 59, justifyContent: 'center' },
  place: { minHeight: 101, paddingVertical: 11 },
  logo: { width: 92, height: 29 },
  title: { color: 'black', fontFamily: theme.fontFamilyBold, lineHeight: 17 },
  line: { color: 'black', fontSize: 11, lineHeight: 15 },
  small: { fontSize: 9 },
  unavailable: { color: colors.gray },
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
}));
