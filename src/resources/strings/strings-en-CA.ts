import type { PartialMessageTable } from '../messageKeys';

export const enCA = (): PartialMessageTable => ({
  nsl_shopYourList: 'Shop your list',
  nsl_checkboxAccessibleText: 'Checkbox - unchecked, double tap to check-off your item',
  enableLocationToRememberStores:
    'Norra can remember your favorite stores and help you get in-store information when you enable location.',
  NSL_permanentSharingLeaveShoppingListTitle: 'Leave shopping list',
  NSL_permanentSharingLeftShoppingList: "You have left {customerName}'s shopping list",
  nsl_norraCanRemember: 'Norra can remember your favorite stores and send you the list when you’re shopping in-store.',
  nsl_listMenuTooltip: 'Tap here for more ways to use your list like sorting and grouping by category',
  nsl_tooltip_addItem: "Tap 'Add item' to build your list",
  unselectedTabAccessibilityText:
    '{heading} {subHeading}. Tab. {index} of {totalTabs} unselected. Double tap to navigate.',
  store_selector_pickup_at_stores: 'Pickup at the store',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "To use this experience, you must turn on your location permissions or enter a postal code.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, pickup or in-store shopping at the store of your choice',
  store_selector_zipcode_fail: "Sorry, we couldn't find that postal code. Please try again.",
  store_selector_zipcode_save_fail: 'Unable to save your postal code selection due to connectivity issues',
  store_selector_change_zipcode: 'Change postal code',
  added_to_list: 'Added to the list',
});
