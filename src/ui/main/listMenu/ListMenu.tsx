import { useSelector } from 'react-redux';
import { onSwitchList } from '~/actions/lists/switchList';
import { onGotoListRegistry } from '~/actions/navigation';
import { onToggleCategoryView } from '~/actions/organize/categoryView';
import { onPressEditStorePreferences } from '~/actions/stores/editStorePreferences';
import { getLocalizedConstants } from '~/resources/constants';
import { currentListInfoSelector } from '~/selectors/currentList';
import type { ListLevelRow } from '~/selectors/listsSheet';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { ToggleViewButton } from '~/ui/kit/rows/ToggleViewButton';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { LocationNotificationFeedback } from '~/ui/stores/LocationNotificationFeedback';
import { openDebugMenu } from '../debugMenu/DebugMenu';
import { DebugMenuItem } from '../debugMenu/DebugMenuItem';
import type { MenuRow } from './menuRows';
import { SortListByButton } from './SortListByButton';

type Close = SheetContentProps['close'] | undefined;
type Props = Partial<SheetContentProps> & { rows: readonly MenuRow[]; onPressSortListBy: () => void };

/** The content of the list menu. */
export function ListMenu({ rows, onPressSortListBy, close, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  const listInfo = useSelector(currentListInfoSelector);
  const { DEFAULT_LIST_NAME } = getLocalizedConstants();
  return (
    <GenericBottomSheetList
      {...sheet}
      title={listInfo && !listInfo.defaultList ? listInfo.listName : DEFAULT_LIST_NAME}
      lists={rows.map((row) => {
        switch (row.kind) {
          case 'debugMenu':
            return <DebugMenuItem key={row.kind} text="Debug Menu" onPress={() => dispatch(openDebugMenu())} />;
          case 'grouping':
            return <GroupingRow key={row.kind} close={close} />;
          case 'sorting':
            return <SortListByButton key={row.kind} onPress={onPressSortListBy} />;
          case 'storePreferences':
            return <StorePreferencesRow key={row.kind} close={close} />;
          case 'notificationFeedback':
            return <LocationNotificationFeedback key={row.kind} />;
          default:
            return <ListLevelMenuRow key={row.listId || row.kind} row={row} close={close} />;
        }
      })}
    />
  );
}

function GroupingRow({ close }: { close: Close }) {
  const dispatch = useAppDispatch();
  return (
    <ToggleViewButton
      isGroupByCategories={useSelector(isGroupByCategorySelector)}
      onToggleView={() => dispatch(onToggleCategoryView())}
      close={close}
    />
  );
}

function StorePreferencesRow({ close }: { close: Close }) {
  const dispatch = useAppDispatch();
  return (
    <GenericBottomSheetRow
      title={getLocalizedConstants().STORE_NOTIFICATION_PREF}
      onPress={() =>
        dispatch(onPressEditStorePreferences(EVENT.CLICK_EDIT_STORE_NOTIFICATION_PREFERENCES, () => void close?.()))
      }
    />
  );
}

function ListLevelMenuRow({ row, close }: { row: ListLevelRow; close: Close }) {
  const dispatch = useAppDispatch();
  const { ITEM, ITEMS } = getLocalizedConstants();
  const count = row.kind === 'list' ? row.numberOfListItems : 0;
  return (
    <GenericBottomSheetRow
      title={row.listName}
      titleFormatted={count ? `${count} ${count > 1 ? ITEMS : ITEM}` : ''}
      onPress={() => {
        void close?.();
        void dispatch(row.kind === 'list' ? onSwitchList(row.listId) : onGotoListRegistry());
      }}
    />
  );
}
