import type { PartialMessageTable } from '../messageKeys';

export const enAE = (): PartialMessageTable => ({
  nsl_shopYourList: 'Shop your list',
  store_selector_brizo_prefix: 'Corvane Brizo – ',
  nsl_checkboxAccessibleText: 'Checkbox - unchecked, double tap to check-off your item',
  enableLocationToRememberStores:
    'Norra can remember your favorite stores and help you get in-store information when you enable location.',
  nsl_norraCanRemember: 'Norra can remember your favorite stores and send you the list when you’re shopping in-store.',
  accessibilityListGroup: 'List Group. {pageNumber} of {totalPageLength}.',
  nsl_listMenuTooltip: 'Tap here for more ways to use your list like sorting and grouping by category',
  nsl_back: 'Go Back.',
  store_selector_pickup_at_stores: 'Collect from the shop',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "to use this experience you must turn on your location permissions or enter a postcode.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, collection or in-store shopping at the shop of your choice',
  store_selector_shop_stores: 'Shop at shops in your area',
  store_selector_choose_store: 'Choose a shop',
  store_selector_double_tap_search: 'Double-tap to search',
  store_selector_double_tap_dismiss: 'Double-tap to dismiss',
  store_selector_double_tap_learn: 'Double-tap to find out more',
  store_selector_double_tap_submit: 'Double-tap to submit',
  store_selector_double_tap_confirm: 'Double-tap to confirm',
  store_selector_textFieldEditing: 'Text field is being edited',
  accessTooltip: 'Tooltip icon, tap to show tooltip',
  accessibility_double_tap_add_to_list: 'Double-tap to add to list',
});
