import { useState } from 'react';
import { View } from 'react-native';
import { cartTexts } from '~/resources/shopping/cartTexts';
import { useServices } from '~/ui/kit/appStore';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { Button, COLORS } from './Button';

/** The "Add to Cart" button. Shows a spinner instead while a product is being added. */
export function ATCButton({ onPress, testID }: { onPress: () => Promise<unknown>; testID: string }) {
  const { modules } = useServices();
  const [isBusy, setIsBusy] = useState(false);
  async function press() {
    setIsBusy(true);
    try {
      await onPress();
    } finally {
      setIsBusy(false);
    }
  }
  if (isBusy)
    return (
      <View style={{ paddingHorizontal: 25 }}>
        <PlatformProgressIndicator />
      </View>
    );
  return (
    <Button color={COLORS.YELLOW} testID={testID} onPress={() => void press().catch(() => undefined)}>
      {cartTexts(modules.getLocalizationModuleService().currentLocale).addToCart}
    </Button>
  );
}
