import type { PartialMessageTable } from '../messageKeys';

export const enAU = (): PartialMessageTable => ({
  nsl_pickup: 'Pick-up',
  nsl_ftux_fullPage_title: 'Shopping list',
  nsl_checkboxCheckedAccessibleText: 'Tick box – ticked, double tap to restore your item',
  NSL_turnOffListSharingDesc: 'The link that you shared will no longer work.',
  NSL_turnOffListSharingConfirmationDesc:
    'The link that you shared will no longer work for anyone who has access to it.',
  addItemTooltip: "Tap 'Add item' to get started",
  nsl_sortListBy: 'Sort list by',
  nsl_sortListByAccessibleUnchecked: 'Tick. Status: unticked',
  nsl_sortListByAccessibleChecked: 'Tick. Status: ticked',
  nsl_emptyList: "Don't know what to add? Get started by exploring list",
  nsl_tooltip_addItem: "Tap 'Add item' to build your list",
  unselectedTabAccessibilityText:
    '{heading} {subHeading}. Tab. {index} of {totalTabs} unselected. Double tap to navigate.',
  nsl_ftuxPage1_image_accessibility_text:
    'A person is shopping in-store with their shopping list on the mobile app. They are currently in the produce section. They check off the items on their list as they place them in their bag while shopping. They have milk, eggs and apples in their shopping bag.',
  store_selector_pickup_at_stores: 'Pickup at the shops',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    'To use this experience, you must turn on your location permissions or enter a postcode.\nYou must enable “always on” permissions in your device settings',
  store_selector_choose_mode: 'Choose delivery, pickup or in-store shopping at the shop of your choice',
  store_selector_not_selected: 'Not Selected',
  accessTooltip: 'Tooltip icon, tap to show tooltip',
});
