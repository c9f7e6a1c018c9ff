import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { bannerManager, showErrorMessage } from '~/resources/notices';
import { messageBannerStyles } from '~/ui/kit/banners/messageBannerStyles';
import { PlainBanner } from '~/ui/kit/banners/PlainBanner';
import { ToastContext } from '~/ui/kit/banners/Toast';
import { SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import { Text } from '~/ui/kit/text/Text';
import { Example } from './Example';

const failure = 'There was a problem with your request. Please try again later.';

export function Banners() {
  const { showToast, hideToast } = useContext(ToastContext);
  const { newItemsBannerView, newItemsBannerText, richElementView, textBox } = messageBannerStyles();
  const moved = (
    <View style={richElementView}>
      <Text style={textBox}>Whole milk moved to Sunday barbecue</Text>
    </View>
  );
  const openers = {
    Toast: () => showToast('Whole milk moved to Completed.'),
    'Toast with a button': () => showToast('Whole milk added.', 'Undo', hideToast),
    'Error message': () => showErrorMessage(failure),
    'Timed banner': () => bannerManager.renderBanner({ message: 'Thanks for your feedback!' }),
    'Timed banner with a view': () => bannerManager.renderBanner({ element: moved }),
  };
  return (
    <>
      <Example name="Toast, flash banner, timed banner">
        <View style={styles.row}>
          {Object.entries(openers).map(([name, open]) => (
            <SecondaryCUIButton key={name} isActive text={name} accessibilityText={name} onPress={open} />
          ))}
        </View>
      </Example>
      <Example name="PlainBanner: default and reminder">
        <PlainBanner text="View your list by store to get deals and aisle details" />
        <PlainBanner
          text="New items were added to your list"
          viewStyle={newItemsBannerView}
          textStyle={newItemsBannerText}
        />
      </Example>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16 } });
