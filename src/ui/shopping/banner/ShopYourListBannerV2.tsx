import { useState } from 'react';
import { Image, Pressable, View } from 'react-native';
import { SelectorEventName } from '~/actions/shopping/biMetricLoggingService';
import { themed } from '~/resources/themed';
import { useServices } from '~/ui/kit/appStore';
import { Text } from '~/ui/kit/text/Text';
import { Popover } from '~/ui/kit/tips/Popover';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { HELP_ICON } from '../imageData';
import { colors } from '../storeSelector/designTokens';
import { useShoppingTexts } from '../useShoppingTexts';
import { Bar, barStyles, ShopYourListButton } from './ShopYourListBanner';

type Props = {
  /** The name of the shopping mode. */
  shoppingMode: string;
  /** The location, with a leading space. */
  bannerText: string;
  linkText: string;
  /** `true` if no shopping mode is chosen yet. */
  isDefault: boolean;
  isInStore: boolean;
  /** `true` if the link leaves the in-store view. */
  isGoBackToShoppingOptions: boolean;
  onPressLinkText: () => void;
  onPressShopYourListButton: () => void;
};

/** The bar that shows the chosen shopping mode and location, and lets the customer change them. */
export function ShopYourListBannerV2({ shoppingMode, bannerText, linkText, isDefault, ...props }: Props) {
  const { shopYourList, accessibilityButton, accessibilityOpensNewPage } = useShoppingTexts();
  const { isInStore, isGoBackToShoppingOptions, onPressLinkText, onPressShopYourListButton } = props;
  const linkLabel = [linkText, accessibilityButton, ...(isGoBackToShoppingOptions ? [] : [accessibilityOpensNewPage])];
  return (
    <Bar
      button={
        !isInStore && (
          <ShopYourListButton
            text={shopYourList}
            accessibilityText={`${shopYourList}. ${accessibilityButton}. ${accessibilityOpensNewPage}`}
            onPress={onPressShopYourListButton}
          />
        )
      }
    >
      {isDefault ? (
        <>
          <View style={styles().firstLine}>
            <Text style={barStyles().title} accessibilityLabel={`${shoppingMode}. ${linkText}`}>
              {shoppingMode}
            </Text>
            <Help onPressShopYourListButton={onPressShopYourListButton} />
          </View>
          <Text style={barStyles().muted} numberOfLines={2} aria-hidden>
            {linkText}
          </Text>
        </>
      ) : (
        <>
          <Text style={styles().place} numberOfLines={2}>
            <Text style={styles().mode}>{shoppingMode}</Text>
            {bannerText}
          </Text>
          <Pressable
            style={styles().linkArea}
            accessibilityRole="button"
            accessibilityLabel={linkLabel.join('. ')}
            onPress={onPressLinkText}
          >
            <Text style={[styles().link, isGoBackToShoppingOptions && styles().exitLink]} numberOfLines={2}>
              {/* With a no-break space: the mark must not stand alone on a line. */}
              {`${linkText}\u00a0>`}
            </Text>
          </Pressable>
        </>
      )}
    </Bar>
  );
}

/** The help icon, which explains shopping from the list in a popover. */
function Help({ onPressShopYourListButton }: Pick<Props, 'onPressShopYourListButton'>) {
  const texts = useShoppingTexts();
  const { biMetricLoggingService } = useServices();
  const [isVisible, setIsVisible] = useState(false);
  const { shopYourList, accessibilityButton: button, accessibilityDoubleTapDismiss: dismiss } = texts;
  const record = (eventName: string) =>
    biMetricLoggingService.logStoreSelectorBIMetrics({
      eventName,
      customerId: '',
      brandId: '',
      marketPlaceId: '',
      role: '',
      place: {},
    });
  const toggle = () => {
    record(
      isVisible ? SelectorEventName.STORE_SELECTOR_POPOVER_DISMISS : SelectorEventName.STORE_SELECTOR_POPOVER_OPEN,
    );
    setIsVisible(!isVisible);
  };
  return (
    <>
      <Pressable
        style={styles().helpArea}
        accessibilityRole="button"
        accessibilityLabel={`${texts.accessibilityLearnMore}. ${button}. ${texts.accessibilityDoubleTapLearnMore}`}
        onPress={toggle}
      >
        <Image source={{ uri: HELP_ICON }} style={styles().help} />
      </Pressable>
      {isVisible && (
        <Popover
          isVisible
          title={shopYourList}
          message={texts.zavBannerPopoverMessageText}
          dismissOrAckText={texts.notNowButton}
          actionText={shopYourList}
          dismissModalBeforeAction={false}
          onDismiss={toggle}
          onAction={() => {
            setIsVisible(false);
            record(SelectorEventName.STORE_SELECTOR_POPOVER_INGRESS);
            onPressShopYourListButton();
          }}
          accessibilityInfo={{
            isCloseButtonAccessible: true,
            closeButtonLabel: `${texts.close}. ${button}. ${dismiss}`,
            isDismissButtonAccessible: true,
            dismissButtonLabel: `${texts.notNowButton}. ${button}. ${dismiss}`,
            isActionButtonAccessible: true,
            actionButtonLabel: [shopYourList, button, texts.accessibilityOpensNewPage, texts.doubleTapToActivate].join(
              '. ',
            ),
          }}
        />
      )}
    </>
  );
}

const styles = themed((theme) => ({
  firstLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  helpArea: touchTargetFor(16),
  help: { width: 16, height: 16 },
  place: { color: theme.secondaryHeaderColor, lineHeight: 18 },
  mode: { fontFamily: theme.fontFamilyBold },
  linkArea: touchTargetFor(44, 18),
  link: { color: colors.link, fontSize: 13, lineHeight: 18 },
  exitLink: { color: colors.warning },
}));
