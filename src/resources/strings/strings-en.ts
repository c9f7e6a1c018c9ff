import type { PartialMessageTable } from '../messageKeys';

export const en = (): PartialMessageTable => ({
  nsl_shopYourList: 'Shop Your List',
  nsl_checkboxAccessibleText: 'Tick box, double tap to check off your item',
  enableLocationToRememberStores:
    'Norra can remember your favourite stores and help you get in-store information when you enable location.',
  nsl_norraCanRemember: 'Norra can remember your favourite stores and send you the list when you’re shopping in-store.',
  accessibilityListGroup: 'List group. {pageNumber} of {totalPageLength}.',
  nsl_listMenuTooltip: 'Tap here for more ways to use your list, such as sorting and grouping by category',
  nsl_back: 'Go back.',
  instore_sorting_tooltip: 'The in-store sorting option is only available in shopping tabs',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "To use this experience, you must turn on your location permissions or enter a postcode.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, collect or in-store shopping at the shop of your choice',
  store_selector_zipcode_fail: "Sorry, we couldn't find that postcode. Please try again.",
  store_selector_zipcode_save_fail: 'Unable to save your postcode selection due to connectivity issues',
  store_selector_change_zipcode: 'Change postcode',
  store_selector_not_selected: 'Not selected',
  accessTooltip: 'Tooltip icon, tap to display tooltip',
});
