import type { PartialMessageTable } from '../messageKeys';

export const enUS = (): PartialMessageTable => ({
  nsl_shopYourList: 'Shop your list',
  nsl_checkboxAccessibleText: 'Checkbox - unchecked, double tap to check-off your item',
  enableLocationToRememberStores:
    'Norra can remember your favorite stores and help you get in-store information when you enable location.',
  nsl_norraCanRemember: 'Norra can remember your favorite stores and send you the list when you’re shopping in-store.',
  accessibilityListGroup: 'List Group. {pageNumber} of {totalPageLength}.',
  nsl_listMenuTooltip: 'Tap here for more ways to use your list like sorting and grouping by category',
  nsl_back: 'Go Back.',
  instore_sorting_tooltip: 'In-store sorting option is only available in shopping tabs',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "To use this experience you must turn on your location permissions or enter a ZIP code.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, pickup, or in-store shopping at the store of your choice',
  store_selector_zipcode_fail: "Sorry, we couldn't find that zip code. Please try again.",
  store_selector_zipcode_save_fail: 'Unable to save your zip code selection due to connectivity issues',
  store_selector_change_zipcode: 'Change zip code',
  store_selector_not_selected: 'Not Selected',
  accessTooltip: 'Tooltip icon, tap to show tooltip',
});
