import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { currentDisplayItemSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { menuRows } from './menuRows';
import { type ItemMenuProps, menuRowViews } from './menuRowViews';
import { useCloseIfRemoved } from './useCloseIfRemoved';

type Props = Partial<SheetContentProps> & ItemMenuProps & { item: DisplayItem };

/** The content of the item menu. */
export function ItemBottomSheet({ item: initialItem, isScrollEnabled, enableBottomSheetSwipe, ...menu }: Props) {
  const item = useSelector(
    (state: IAppState) => currentDisplayItemSelector(state, initialItem) ?? initialItem,
    // Wait for a new version from the service: until then, only the item's row shows a change.
    (one, other) => one.version === other.version && one.id === other.id,
  );
  const { context, close } = menu;
  useCloseIfRemoved(initialItem, close);
  const header = context.shouldDisplayBrandLogoHeader
    ? {
        titleElement: (
          <ComponentInjector
            inject={{
              name: 'ItemBottomSheetHeaderWithBrandLogo',
              passThroughProps: { brandId: context.brandId, title: item.value },
            }}
          />
        ),
      }
    : { title: item.value };
  return (
    <GenericBottomSheetList
      {...header}
      isScrollEnabled={isScrollEnabled}
      enableBottomSheetSwipe={enableBottomSheetSwipe}
      keyExtractor={({ key }) => String(key)}
      lists={menuRows(context, item, initialItem).map((row) => {
        const Row = menuRowViews[row];
        return <Row key={row} {...menu} item={item} />;
      })}
    />
  );
}
