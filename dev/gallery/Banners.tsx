import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { bannerManager, showErrorMessage } from '~/resources/notices';
import { messageBannerStyles } from '~/uikit/banners/messageBannerStyles';
import { PlainBanner } from '~/uikit/banners/PlainBanner';
import { ToastContext } from '~/uikit/banners/Toast';
import { SecondaryCUIButton } from '~/uikit/buttons/kitButtons';
import { Text } from '~/uikit/Text';
import { Specimen } from './Specimen';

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
      <Specimen name="Toast, flash banner, timed banner">
        <View style={styles.row}>
          {Object.entries(openers).map(([name, open]) => (
            <SecondaryCUIButton key={name} isActive text={name} accessibilityText={name} onPress={open} />
          ))}
        </View>
      </Specimen>
      <Specimen name="PlainBanner: usual look and the reminder's">
        <PlainBanner text="View your list by store to get deals and aisle details" />
        <PlainBanner
          text="New items were added to your list"
          viewStyle={newItemsBannerView}
          textStyle={newItemsBannerText}
        />
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16 } });
