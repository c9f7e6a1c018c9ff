import { Image, TouchableOpacity, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import type { IStore } from '~/sdk/model/stores';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import { useCardWidth } from '~/ui/kit/text/textSizeFactor';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { cityLine, distanceText, todaysHours } from './storeTexts';

export const STORE_INFORMATION_CARD_LAYOUTS = { DEFAULT: 'DEFAULT', WIDE: 'WIDE' } as const;

/** The heart that saves a store. */
type HeartProps = { isSelected: boolean; isEnabled: boolean; isLoading: boolean; onPress: () => void };

type Props = {
  store: IStore;
  /** "WIDE" for a vertical list, "DEFAULT" for a horizontal one. */
  layout: keyof typeof STORE_INFORMATION_CARD_LAYOUTS;
  displayDistance: boolean;
  displayWorkingHours?: boolean;
  isCardSelected?: boolean;
  isCardEnabled: boolean;
  isCardLoading?: boolean;
  /** Whether the store supports the in-store view. */
  isLaunched?: boolean;
  heart?: HeartProps;
  onSelectCard: () => void;
};

export function StoreInformationCard(props: Props) {
  const { store, layout, isCardSelected, isCardEnabled, isCardLoading, isLaunched = true, heart } = props;
  const isActive = isCardEnabled && isLaunched;
  const isWide = layout === 'WIDE';
  const Card = isWide ? WideCard : DefaultCard;
  return (
    <View style={isWide ? styles().inColumn : styles().inRow}>
      <TouchableOpacity
        activeOpacity={isCardEnabled ? 0.4 : 1}
        accessibilityRole="button"
        accessibilityState={{ selected: isCardSelected || heart?.isSelected, disabled: !isActive, busy: isCardLoading }}
        testID={TESTID.STORE_INFORMATION_CARD + store.id}
        {...useIntendedPress(() => isActive && props.onSelectCard())}
      >
        <Card {...props} isLaunched={isLaunched} />
      </TouchableOpacity>
      {heart && (
        <View style={isWide ? styles().wideHeart : styles().defaultHeart} pointerEvents="box-none">
          <HeartButton store={store} {...heart} />
        </View>
      )}
      {isCardLoading && (
        <View style={styles().overlay} pointerEvents="none">
          <PlatformProgressIndicator />
        </View>
      )}
    </View>
  );
}

function DefaultCard({ store, isCardSelected, isCardLoading, isLaunched = true, heart, ...information }: Props) {
  const dimmed = isCardLoading && styles().dimmed;
  return (
    <View style={[styles().defaultCard, { width: useCardWidth(240) }, isCardSelected && styles().selected]}>
      <View style={[styles().header, heart && styles().besideHeart, dimmed]}>
        <Logo store={store} isGray={!isLaunched} />
        <View style={styles().separator} />
        <Name store={store} />
      </View>
      <View style={dimmed}>
        {isLaunched ? (
          <Information store={store} {...information} />
        ) : (
          <>
            <Distance store={store} {...information} />
            <Text style={[styles().line, styles().bold]}>{getLocalizedConstants().STORE_NOT_LAUNCHED}</Text>
          </>
        )}
      </View>
    </View>
  );
}

const WideCard = ({ store, isCardSelected, isCardLoading, heart, ...information }: Props) => (
  <View
    style={[
      styles().wideCard,
      heart && styles().besideHeart,
      isCardSelected && styles().selected,
      isCardLoading && styles().dimmed,
    ]}
  >
    <View style={styles().logoColumn}>
      <Logo store={store} />
    </View>
    <View style={styles().texts}>
      <Name store={store} />
      <Information store={store} {...information} />
    </View>
  </View>
);

const Logo = ({ store: { logo }, isGray = false }: { store: IStore; isGray?: boolean }) => (
  <View style={styles().logoBox}>
    {logo && (
      <Image source={{ uri: logo.uri }} resizeMode="contain" style={[styles().logo, isGray && styles().grayLogo]} />
    )}
  </View>
);

const Name = ({ store }: { store: IStore }) => (
  <Text style={styles().name} numberOfLines={2}>
    {store.name}
  </Text>
);

type InformationProps = Pick<Props, 'store' | 'displayDistance' | 'displayWorkingHours'>;

const Information = (information: InformationProps) => (
  <>
    <Distance {...information} />
    <Text style={styles().line}>{information.store.address.streetAddress}</Text>
    <Text style={styles().line}>{cityLine(information.store.address)}</Text>
    {information.displayWorkingHours && (
      <Text style={styles().line}>
        <Text style={styles().bold}>Hours: </Text>
        {todaysHours(information.store)}
      </Text>
    )}
  </>
);

const Distance = ({ store, displayDistance }: InformationProps) =>
  displayDistance && store.distance && <Text style={styles().line}>{distanceText(store.distance)}</Text>;

const HeartButton = ({ store, isSelected, isEnabled, isLoading, onPress }: HeartProps & { store: IStore }) => (
  <TouchableOpacity
    style={styles().heart}
    activeOpacity={isEnabled ? 0.4 : 1}
    accessibilityRole="button"
    accessibilityLabel={store.name}
    accessibilityState={{ selected: isSelected, disabled: !isEnabled, busy: isLoading }}
    testID={TESTID.STORE_INFORMATION_CARD_SECONDARY_BTN + store.id}
    {...useIntendedPress(() => isEnabled && onPress())}
  >
    {isLoading ? (
      <PlatformProgressIndicator size={{ android: 'Small', ios: 'small' }} />
    ) : (
      <ImageIcon image={isSelected ? 'HEART_RED_ICON' : 'HEART_BW_ICON'} />
    )}
  </TouchableOpacity>
);

const styles = themed((theme) => {
  const card = { borderWidth: 2, borderColor: theme.storeInfoCardBorderColor, backgroundColor: theme.backgroundColor };
  return {
    inRow: { marginTop: 10, marginHorizontal: 6, marginBottom: 5 },
    inColumn: { marginTop: 12, marginHorizontal: 15 },
    defaultCard: { ...card, minHeight: 134, padding: 12 },
    wideCard: {
      ...card,
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 86,
      paddingVertical: 10,
      paddingStart: 7,
      paddingEnd: 10,
      borderRadius: 8,
    },
    selected: { backgroundColor: theme.backgroundColorSecondary, borderColor: theme.backgroundColorSecondary },
    dimmed: { opacity: 0.3 },
    overlay: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },

    header: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 14 },
    logoColumn: { width: 52, alignItems: 'center' },
    logoBox: { width: 32, height: 32 },
    logo: { width: 32, height: 32 },
    grayLogo: { tintColor: 'grey' },
    separator: { width: 1, height: 30, backgroundColor: theme.storeInfoCardBorderColor },
    texts: { flex: 1, paddingStart: 7 },
    name: {
      flexShrink: 1,
      color: theme.storeInfoCardTextColor,
      fontFamily: theme.fontFamilyBold,
      fontSize: 15,
      lineHeight: 20,
    },
    line: { color: theme.storeInfoCardTextColor, fontSize: 13, lineHeight: 18 },
    bold: { fontFamily: theme.fontFamilyBold },

    besideHeart: { paddingEnd: 44 },
    wideHeart: { position: 'absolute', top: 0, bottom: 0, end: 19, justifyContent: 'center' },
    defaultHeart: { position: 'absolute', top: 18, end: 13 },
    heart: touchTargetFor(20),
  };
});
