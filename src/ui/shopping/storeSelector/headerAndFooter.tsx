/** Header, footer and error prompt of the store selectors. */
import { Image, Pressable, View } from 'react-native';
import { getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { AlertText } from '~/ui/kit/text/AlertText';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { useShoppingTexts } from '../useShoppingTexts';
import { colors, sideMargin } from './designTokens';

type HeaderProps = {
  title: string;
  /** Read by screen readers before title and subtitle. */
  accessibilityPrefix?: string;
  /** `undefined` hides the link. */
  onPressHeaderLink?: (() => void) | undefined;
};

export function SelectorHeader({ title, accessibilityPrefix = '', onPressHeaderLink }: HeaderProps) {
  const texts = useShoppingTexts();
  const { storeSelectorFrameHeaderLink: link, storeSelectorFrameHeaderSubTitle: subtitle } = texts;
  return (
    <View>
      <View style={styles().header}>
        <Text style={styles().title} role="heading" accessibilityLabel={accessibilityPrefix + title}>
          {title}
        </Text>
        {onPressHeaderLink && (
          <Pressable
            style={styles().touchArea}
            accessibilityRole="link"
            accessibilityLabel={`${link}. ${texts.accessibilityLink}. ${texts.accessibilityOpensANewWindow}.`}
            onPress={onPressHeaderLink}
          >
            <Text style={styles().link}>{link}</Text>
          </Pressable>
        )}
      </View>
      <Text style={styles().subtitle} accessibilityLabel={accessibilityPrefix + subtitle}>
        {subtitle}
      </Text>
    </View>
  );
}

/** Shows the postal code of the last search, and opens the field for a new one. */
export function ZipCodeClickable({ postalCode, onPress }: { postalCode: string | undefined; onPress: () => void }) {
  const texts = useShoppingTexts();
  const action = postalCode ? texts.postalCodeChange : texts.storeSelectorFrameFooterLink;
  return (
    <View style={styles().line}>
      {postalCode && (
        <View style={styles().search}>
          <Pin />
          <Text style={styles().muted}>{`${texts.postalCodeSearchResult} ${postalCode}. `}</Text>
        </View>
      )}
      <Pressable
        style={[styles().touchArea, styles().search]}
        accessibilityRole="button"
        accessibilityLabel={`${action}. ${texts.button}. ${texts.doubleTapToSearch}.`}
        onPress={onPress}
      >
        {!postalCode && <Pin />}
        <Text style={postalCode ? styles().link : styles().muted}>{action}</Text>
      </Pressable>
    </View>
  );
}

const Pin = () => <Image source={{ uri: getImageManager().getImageUri('MAP_PIN_ICON') }} style={styles().pin} />;

type FooterProps = { postalCode: string | undefined; accessibilityLabel: string; onPress: () => void };

/** Like `ZipCodeClickable`, as a footer. Renders nothing in the UK. */
export function SelectorFooter({ postalCode, accessibilityLabel, onPress }: FooterProps) {
  const texts = useShoppingTexts();
  if (texts.marketplace === 'UK') return null;
  return (
    <Pressable
      style={[styles().line, styles().footer]}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <Pin />
      {postalCode && <Text style={styles().code}>{postalCode}</Text>}
      <Text style={styles().muted}>
        {postalCode ? texts.storeSelectorFrameFooterNewZipCode : texts.storeSelectorFrameFooterLink}
      </Text>
    </Pressable>
  );
}

type PromptProps = { message: string; buttonText: string; onPress: () => void };

export const ExceptionPrompt = ({ message, buttonText, onPress }: PromptProps) => (
  <View style={styles().prompt}>
    <AlertText style={styles().message}>{message}</AlertText>
    <Pressable style={styles().promptButton} accessibilityRole="button" onPress={onPress}>
      <Text style={styles().promptButtonText}>{buttonText}</Text>
    </Pressable>
  </View>
);

const styles = themed((theme) => ({
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    minHeight: 56,
    paddingHorizontal: sideMargin,
    paddingVertical: 11,
    borderBottomWidth: 1,
    borderBottomColor: theme.secondaryBorderColor,
  },
  title: {
    flexShrink: 1,
    color: theme.secondaryHeaderColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 18,
    lineHeight: 22,
  },
  subtitle: { marginTop: 11, marginHorizontal: sideMargin, color: '#6c7778', lineHeight: 20 },
  touchArea: touchTargetFor(44, 20),
  link: { color: colors.link, lineHeight: 20 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginHorizontal: sideMargin },
  search: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  pin: { width: 18, height: 18, marginEnd: 6 },
  footer: { flexWrap: 'nowrap', minHeight: 44 },
  muted: { flexShrink: 1, color: '#6c7778', lineHeight: 20 },
  code: { marginEnd: 6, color: colors.link, fontFamily: theme.fontFamilyBold, lineHeight: 20 },
  prompt: { alignItems: 'center', gap: 14, padding: 20 },
  message: { color: colors.gray, fontSize: 16, lineHeight: 20, textAlign: 'center' },
  promptButton: {
    minWidth: 128,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 3,
    backgroundColor: colors.blue,
  },
  promptButtonText: { color: 'white', fontFamily: theme.fontFamilyBold, fontSize: 15, lineHeight: 20 },
}));
