import type { PartialMessageTable } from '../messageKeys';

export const enIN = (): PartialMessageTable => ({
  nsl_checkboxAccessibleText: 'Checkbox, double tap to check off your item',
  NSL_sharedInvitationWording: 'I would like to share my shopping list with you:',
  NSL_turnOffListSharingConfirmationDesc:
    'The link that you shared will no longer work for anyone who has access to it.',
  nsl_norraCanRemember: 'Norra can remember your favourite stores and send you the list when you’re shopping in-store',
  accessibilityListGroup: 'List Group. {pageNumber} of {totalPageLength}.',
  nsl_shopInGVMAndBrizo: 'Shop your list online at Brizo',
  profilePickerIngressTooltip: 'Select your profile here to let others know who is updating this list.',
  nsl_checkboxTooltip: 'Tap here to mark as complete. Find completed items in the Completed section.',
  nsl_shareIconTooltip: 'Tap here to share your list with friends and family',
  nsl_emptyList: 'Do not know what to add? Get started by exploring list item suggestions!',
  nsl_tooltip_addItem: 'Tap ‘Add Item’ to build your list',
  nsl_back: 'Go Back.',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "To use this experience you must turn on your location permissions or enter a PIN code.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, pickup, or in-store shopping at the store of your choice',
  store_selector_zipcode_fail: 'Sorry, we could not find that pin code. Please try again.',
  store_selector_zipcode_save_fail: 'Unable to save your pin code selection due to connectivity issues',
  store_selector_change_zipcode: 'Change pin code',
  store_selector_not_selected: 'Not Selected',
});
