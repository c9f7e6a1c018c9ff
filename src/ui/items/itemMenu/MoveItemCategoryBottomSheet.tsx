import { useSelector } from 'react-redux';
import type { AppThunk } from '~/actions/thunk';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { bannerManager } from '~/resources/notices';
import { currentListCategoryStatsSelector, groceryListCategoriesSelector } from '~/selectors/listMetadata';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { BackToItemMenuHeader } from './BackToItemMenuHeader';
import { changeItemCategory } from './changeItemCategory';
import { useCloseIfRemoved } from './useCloseIfRemoved';

type Props = Partial<SheetContentProps> & { item: DisplayItem; onRenderItemMenu: () => void };

/** The categories to move an item to. Those in use come first, with their number of open items. */
export function MoveItemCategoryBottomSheet({ item, onRenderItemMenu, close, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  useCloseIfRemoved(item, close);
  const names = useSelector(groceryListCategoriesSelector);
  const counts = useSelector(currentListCategoryStatsSelector);
  const unused = [...names.keys()].filter((id) => !counts.has(id));
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={
        <BackToItemMenuHeader message={getLocalizedConstants().CHANGE_CATEGORY} onPress={() => onRenderItemMenu()} />
      }
      lists={[...counts.keys(), ...unused].map((id) => (
        <GenericBottomSheetRow
          key={id}
          title={names.get(id) ?? ''}
          titleFormatted={countText(counts.get(id))}
          onPress={() => {
            void close?.();
            dispatch(changeCategory(item, id, names.get(id) ?? ''));
          }}
        />
      ))}
    />
  );
}

const countText = (count = 0) => (count === 0 ? undefined : `${count} ${count > 1 ? 'items' : 'item'}`);

const changeCategory =
  (item: DisplayItem, categoryId: number, name: string): AppThunk =>
  (dispatch) => {
    const isAccepted = dispatch(changeItemCategory(item, categoryId));
    bannerManager.renderBanner({ message: `${item.value} moved to ${name}`, isAccepted });
  };
