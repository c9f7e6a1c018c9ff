import type { ComponentType } from 'react';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { TESTID } from '~/ui/kit/testIds';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { deleteItem, editItem, quantityText } from '../rows/rowActions';
import { InStoreOffers } from './InStoreOffers';
import { MenuActionRow, useCloseAndDispatch } from './MenuActionRow';
import { recordItemEvent, shopOnCorvane } from './menuActions';
import type { ItemMenuContext, MenuRow } from './menuRows';
import { ShopInsteadOnCorvane } from './ShopInsteadOnCorvane';
import { SpeakerFeedbackRow } from './SpeakerFeedbackRow';
import { type OnRenderItemMenu, openCategorySheet, openMoveToListSheet } from './subSheets';

export type ItemMenuProps = {
  context: ItemMenuContext;
  bottomSheetInitialPosition: number;
  negativeFeedbackSelected: boolean;
  onRenderItemMenu: OnRenderItemMenu;
  close?: SheetContentProps['close'];
};

export type MenuRowProps = ItemMenuProps & { item: DisplayItem };

export const menuRowViews: Readonly<Record<MenuRow, ComponentType<MenuRowProps>>> = {
  quantity: ({ item, close }) => (
    <MenuActionRow
      {...{ item, close }}
      title={getLocalizedConstants().NSL_QUANTITY}
      value={item.quantity ? `(${quantityText(item)})` : undefined}
      testIdSuffix={TESTID.CHANGE_QUANTITY}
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
  shopFor: ShopForItem,
  changeCategory: ChangeCategory,
  moveToAnotherList: ({ item, onRenderItemMenu }) => (
    <SubSheetRow
      item={item}
      title={getLocalizedConstants().MOVE_TO_ANOTHER_LIST}
      testIdSuffix={TESTID.MOVE_TO_ANOTHER_LIST}
      eventName={EVENT.CLICK_MOVE_TO_ANOTHER_LIST}
      open={() => openMoveToListSheet(item, onRenderItemMenu)}
    />
  ),
  edit: ({ item, close }) => (
    <MenuActionRow
      {...{ item, close }}
      title={getLocalizedConstants().EDIT}
      testIdSuffix={TESTID.EDIT_ITEM}
      eventName={EVENT.CLICK_EDIT_ITEM}
      action={editItem(item, 'title')}
    />
  ),
  delete: ({ item, close }) => (
    <MenuActionRow
      {...{ item, close }}
      title={getLocalizedConstants().DELETE}
      testIdSuffix={TESTID.DELETE_ITEM}
      eventName={EVENT.CLICK_DELETE_ITEM}
      action={deleteItem(item)}
      isFinal
    />
  ),
  speakerFeedback: ({ item, context: { isOnline } }) => <SpeakerFeedbackRow item={item} isOnline={isOnline} />,
};

function ShopInstead({ item, close }: MenuRowProps) {
  const closeAndDispatch = useCloseAndDispatch(item, close);
  const shop = () => closeAndDispatch(EVENT.CLICK_SHOP_ON_CORVANE, shopOnCorvane(item));
  return <ShopInsteadOnCorvane keyword={item.value} onPress={shop} />;
}

function ShopForItem({ item, close, context }: MenuRowProps) {
  if (!context.isOnline) return <ComponentInjector inject={{ name: 'ShopTheKeywordMessage', passThroughProps: {} }} />;
  return (
    <MenuActionRow
      {...{ item, close }}
      title={getLocalizationManager().getLocalizedStrings('shopFor', { item: item.value })}
      testIdSuffix={TESTID.SHOP_ON_CORVANE}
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
      testIdSuffix={TESTID.CHANGE_CATEGORY}
      eventName={EVENT.CLICK_CHANGE_ITEM_CATEGORY}
      open={() => openCategorySheet(item, onRenderItemMenu)}
    />
  );
}

type SubSheetRowProps = { item: DisplayItem; title: string; testIdSuffix: string; eventName: string; open: () => void };

/** A row that replaces the menu with another sheet. */
function SubSheetRow({ item, title, testIdSuffix, eventName, open }: SubSheetRowProps) {
  const dispatch = useAppDispatch();
  return (
    <GenericBottomSheetRow
      title={title}
      testID={item.value + testIdSuffix}
      onPress={() => {
        dispatch(recordItemEvent(eventName, item));
        open();
      }}
    />
  );
}
