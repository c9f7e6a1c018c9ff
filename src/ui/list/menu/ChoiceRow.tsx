import type { AppThunk } from '~/actions/thunk';
import type { DisplayItem } from '~/lists/displayItem';
import { useAppDispatch } from '~/uikit/appStore';
import { GenericBottomSheetRow } from '~/uikit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { recordItemEvent } from './menuActions';

type Close = SheetContentProps['close'] | undefined;

/** Closes the menu, and then acts: what follows may need the keyboard, or the sheet. */
export function useChoice(item: DisplayItem, close: Close) {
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
  /** Follows the item's name in the test id. */
  suffix: string;
  eventName: string;
  action: AppThunk<unknown>;
};

/** A row of the item menu that does one thing. */
export function ChoiceRow({ item, close, title, value, suffix, eventName, action }: Props) {
  const choose = useChoice(item, close);
  return (
    <GenericBottomSheetRow
      title={title}
      value={value}
      testID={item.value + suffix}
      onPress={() => choose(eventName, action)}
    />
  );
}
