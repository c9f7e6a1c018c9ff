import type { AppThunk } from '~/actions/thunk';
import type { DisplayItem } from '~/lists/displayItem';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { recordItemEvent } from './menuActions';

type Close = SheetContentProps['close'] | undefined;

/** Returns a function that closes the menu, then dispatches: the action may need the keyboard or the sheet. */
export function useCloseAndDispatch(item: DisplayItem, close: Close) {
  const dispatch = useAppDispatch();
  return (eventName: string, action: AppThunk<unknown>) => {
    const act = () => {
      dispatch(recordItemEvent(eventName, item));
      return dispatch(action);
    };
    Promise.resolve(close?.())
      .then(act)
      .catch(() => undefined);
  };
}

type Props = {
  item: DisplayItem;
  close: Close;
  title: string;
  value?: string;
  /** Appended to the item's name in the test id. */
  testIdSuffix: string;
  eventName: string;
  action: AppThunk<unknown>;
  /** Whether the action can't be undone. */
  isFinal?: boolean;
};

/** A row of the item menu that closes the menu and runs an action. */
export function MenuActionRow({ item, close, title, value, testIdSuffix, eventName, action, isFinal }: Props) {
  const closeAndDispatch = useCloseAndDispatch(item, close);
  return (
    <GenericBottomSheetRow
      title={title}
      value={value}
      testID={item.value + testIdSuffix}
      isFinal={isFinal}
      onPress={() => closeAndDispatch(eventName, action)}
    />
  );
}
