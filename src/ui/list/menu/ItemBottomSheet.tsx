import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { shownItemSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';
import { ComponentInjector } from '~/ui/main/registry/ComponentInjector';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { menuRows } from './menuRows';
import { type ItemMenuProps, menuRowViews } from './menuRowViews';

type Props = Partial<SheetContentProps> & ItemMenuProps & { item: DisplayItem };

/** All that can be done with one item. */
export function ItemBottomSheet({ item: opened, isScrollEnabled, enableBottomSheetSwipe, ...menu }: Props) {
  const item = useSelector(
    (state: IAppState) => shownItemSelector(state, opened) ?? opened,
    // A change is over when the service has given the item a new version: until then its row tells of it.
    (one, other) => one.version === other.version && one.id === other.id,
  );
  const { context, close } = menu;
  const isGone = useSelector((state: IAppState) => !shownItemSelector(state, opened));
  useEffect(() => {
    // Somebody else has deleted it: a note written now would look kept, and reach nobody.
    if (isGone) void close?.();
  }, [isGone, close]);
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
      lists={menuRows(context, item).map((row) => {
        const Row = menuRowViews[row];
        return <Row key={row} {...menu} item={item} />;
      })}
    />
  );
}
