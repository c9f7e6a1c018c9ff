import type { CartError } from '~/actions/shopping/products/addToCartService';
import { PopoverFrame } from '~/ui/kit/tips/PopoverFrame';
import { useShoppingTexts } from '../useShoppingTexts';
import { Button, COLORS } from './Button';

type Props = { error: CartError; testID: string; onDismiss: () => void; onResolve: (path: string) => void };

const testPrefix = 'AddToJ4CartKit';

/** Explains why a product couldn't be added to the cart, and offers a way to solve it if there is one. */
export function CartPopover({ error, testID, onDismiss, onResolve }: Props) {
  const { recommendationsViewCancel, close } = useShoppingTexts();
  const { errorTitle, errorMessage, resolutionText, resolutionPath } = error;
  return (
    <PopoverFrame
      title={errorTitle}
      message={errorMessage}
      testID={testID}
      testPrefix={testPrefix}
      closeButtonLabel={close}
      onDismiss={onDismiss}
    >
      <Button size={16} color={COLORS.GREY} testID={`${testPrefix}_POPOVER_DISMISS_BTN`} onPress={onDismiss}>
        {resolutionPath ? recommendationsViewCancel : resolutionText}
      </Button>
      {resolutionPath && (
        <Button
          size={16}
          color={COLORS.YELLOW}
          testID={`${testPrefix}_POPOVER_ACTION_BTN`}
          onPress={() => onResolve(resolutionPath)}
        >
          {resolutionText}
        </Button>
      )}
    </PopoverFrame>
  );
}
