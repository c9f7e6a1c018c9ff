import type { ComponentType } from 'react';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { EVENT } from '~/state/metrics/events';
import { ComponentInjector } from '~/ui/main/registry/ComponentInjector';
import { useAppDispatch } from '~/uikit/appStore';
import { GenericBottomSheetRow } from '~/uikit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { TESTID } from '~/uikit/testIds';
import { deleteItem, editItem, quantityText } from '../rows/rowActions';
import { ChoiceRow, useChoice } from './ChoiceRow';
import { InStoreOffers } from './InStoreOffers';
import { recordItemEvent, shopOnCorvane } from './menuActions';
import type { ItemMenuContext, MenuRow } from './menuRows';
import { ShopInsteadOnCorvane } from './ShopInsteadOnCorvane';
import { SpeakerFeedbackRow } from './SpeakerFeedbackRow';
import { type OnRenderItemMenu, showCategories, showLists } from './subSheets';

export type ItemMenuProps = {
  context: ItemMenuContext;
  bottomSheetInitialPosition: number;
  negativeFeedbackSelected: boolean;
  onRenderItemMenu: OnRenderItemMenu;
  close?: SheetContentProps['close'];
};

export type MenuRowProps = ItemMenuProps & { item: DisplayItem };

/** Every row of the item menu. */
export const menuRowViews: Readonly<Record<MenuRow, ComponentType<MenuRowProps>>> = {
  quantity: ({ item, close }) => (
    <ChoiceRow
      {...{ item, close }}
      title={getLocalizedConstants().NSL_QUANTITY}
      value={item.quantity ? `(${quantityText(item)})` : undefined}
      suffix={TESTID.CHANGE_QUANTITY}
      eventName={EVENT.CLICK_CHANGE_QUANTITY}
      action={editItem(item, 'quantity')}
    />
  ),
  note: ({ item: listItem, bottomSheetInitialPosition }) => (
    <ComponentInjector
      inject={{ name: 'NoteBottomSheetRow', passThroughProps: { listItem, bottomSheetInitialPosition } }}
    />
  ),
  shopTheKeyword: (props) => (
    <ComponentInjector
      inject={{
        name: 'ShopTheKeywordView',
        passThroughProps: { item: props.item, close: props.close, noRecommendations: <ShopInstead {...props} /> },
      }}
    />
  ),
  inStoreOffers: InStoreOffers,
  shopInsteadOfStore: ShopInstead,
  shopInstead: ShopInstead,
  shopFor: ShopFor,
  changeCategory: ChangeCategory,
  moveToAnotherList: ({ item, onRenderItemMenu }) => (
    <SubSheetRow
      item={item}
      title={getLocalizedConstants().MOVE_TO_ANOTHER_LIST}
      suffix={TESTID.MOVE_TO_ANOTHER_LIST}
      eventName={EVENT.CLICK_MOVE_TO_ANOTHER_LIST}
      open={() => showLists(item, onRenderItemMenu)}
    />
  ),
  edit: ({ item, close }) => (
    <ChoiceRow
      {...{ item, close }}
      title={getLocalizedConstants().EDIT}
      suffix={TESTID.EDIT_ITEM}
      eventName={EVENT.CLICK_EDIT_ITEM}
      action={editItem(item, 'title')}
    />
  ),
  delete: ({ item, close }) => (
    <ChoiceRow
      {...{ item, close }}
      title={getLocalizedConstants().DELETE}
      suffix={TESTID.DELETE_ITEM}
      eventName={EVENT.CLICK_DELETE_ITEM}
      action={deleteItem(item)}
    />
  ),
  speakerFeedback: ({ item, context: { isOnline } }) => <SpeakerFeedbackRow item={item} isOnline={isOnline} />,
};

function ShopInstead({ item, close }: MenuRowProps) {
  const choose = useChoice(item, close);
  const shop = () => choose(EVENT.CLICK_SHOP_ON_CORVANE, shopOnCorvane(item));
  return <ShopInsteadOnCorvane keyword={item.value} onPress={shop} />;
}

function ShopFor({ item, close, context }: MenuRowProps) {
  if (!context.isOnline) return <ComponentInjector inject={{ name: 'ShopTheKeywordMessage', passThroughProps: {} }} />;
  return (
    <ChoiceRow
      {...{ item, close }}
      title={getLocalizationManager().getLocalizedStrings('shopFor', { item: item.value })}
      suffix={TESTID.SHOP_ON_CORVANE}
      eventName={EVENT.CLICK_SHOP_ON_CORVANE}
      action={shopOnCorvane(item)}
    />
  );
}

function ChangeCategory({ item, context, onRenderItemMenu }: MenuRowProps) {
  if (context.isCategoryOverrideRedesignEnabled)
    return <ComponentInjector inject={{ name: 'CategoryOverrideRow', passThroughProps: { listItem: item } }} />;
  return (
    <SubSheetRow
      item={item}
      title={getLocalizedConstants().CHANGE_CATEGORY}
      suffix={TESTID.CHANGE_CATEGORY}
      eventName={EVENT.CLICK_CHANGE_ITEM_CATEGORY}
      open={() => showCategories(item, onRenderItemMenu)}
    />
  );
}

type SubSheetRowProps = { item: DisplayItem; title: string; suffix: string; eventName: string; open: () => void };

/** Leads to another sheet, which takes the menu's place. */
function SubSheetRow({ item, title, suffix, eventName, open }: SubSheetRowProps) {
  const dispatch = useAppDispatch();
  return (
    <GenericBottomSheetRow
      title={title}
      testID={item.value + suffix}
      onPress={() => {
        dispatch(recordItemEvent(eventName, item));
        open();
      }}
    />
  );
}
