import type { PartialMessageTable } from '../messageKeys';

export const enSG = (): PartialMessageTable => ({
  nsl_pickup: 'Pick-up',
  nsl_checkboxCheckedAccessibleText: 'Tick box – ticked, double tap to restore your item',
  NSL_permanentSharingDeepLinkListLimitReachedErrorBannerMessage:
    'Unable to join the list because the total number of joined lists has reached the limit of 25.',
  NSL_permanentSharingDeepLinkCollabLimitReachedErrorBannerMessage:
    'Unable to join the list because the total number of collaborators on the list has reached the limit of 25.',
  NSL_permanentSharingViewCollaboratorsList:
    'Invite collaborators to join your list. Collaborators can add items and shop your list anytime.',
  NSL_permanentSharingLeftShoppingList: "You have left {customerName}'s Shopping List.",
  NSL_permanentSharingGenericLeftShoppingList: 'You have left the Shopping List.',
  NSL_permanentSharingUnableToLeaveList: 'Unable to leave the list. Please try again.',
  NSL_permanentSharingUnableToRemoveCollaboratorFromList: 'Unable to remove collaborator from list. Please try again.',
  NSL_turnOffListSharingDesc: 'The link that you shared will no longer work.',
  NSL_turnOffListSharingConfirmationDesc:
    'The link that you shared will no longer work for anyone who has access to it.',
  accessibilityListGroup: 'List group. {pageNumber} of {totalPageLength}',
  addItemTooltip: "Tap 'Add item' to get started",
  nsl_sortListBy: 'Sort list by',
  nsl_sortListByAccessibleUnchecked: 'Tick. Status: unticked',
  nsl_sortListByAccessibleChecked: 'Tick. Status: ticked',
  offlineMessage: 'No Internet connection. Please try again later.',
  newItemsMessage: 'New items were added to your list.',
  profilePickerIngressTooltip: 'Select your profile here to let others know who is updating this list.',
  nsl_tooltip_addItem: 'Tap on “Add Item” to build your list',
  nsl_bottomSheetAccessibleCloseText: 'Close. Double-tap to dismiss.',
  nsl_tooltip_addItemViewHeader: 'Start by adding a few items to your list.',
  nsl_ftuxPage1_image_accessibility_text:
    'People shopping in-store with their shopping list on the mobile app. They are currently in the produce section. They check off the items on their list as they place them in their tote while shopping. They have milk, eggs and apples in their shopping tote.',
  nsl_ftuxPage2_contentList1: 'Say something like "Norra, add milk."',
  nsl_ftuxPage2_contentList2: 'Type in the items.',
  nsl_back: 'Go back',
  store_selector_get_aisle_location: 'Get the aisle location',
  store_selector_storeSelectorInStoreErrorUseMyLocation:
    "To use this experience, you must turn on your location permissions or enter a postal code.\nYou must enable 'always on' permissions in your device settings",
  store_selector_choose_mode: 'Choose delivery, pickup or in-store shopping at the store of your choice',
  store_selector_zipcode_fail: 'Sorry, we could not find that postal code. Please try again.',
  store_selector_zipcode_save_fail: 'Unable to save your postal code selection due to connectivity issues',
  store_selector_change_zipcode: 'Change postal code',
  store_selector_internet_issue: 'No Internet connection. Please try again later.',
  store_selector_not_selected: 'Not Selected',
  accessibility_double_tap_add_to_list: 'Double-tap to add to list',
});
