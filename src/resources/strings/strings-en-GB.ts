import type { PartialMessageTable } from '../messageKeys';

export const enGB = (): PartialMessageTable => ({
  nsl_pickup: 'Pick-up',
  nsl_sortCustomOrder: 'Custom order',
  nsl_checkboxCheckedAccessibleText: 'Tick box – ticked, double tap to restore your item',
  NSL_permanentSharingInviteOthersDesc:
    'Invite collaborators to join your list. Collaborators can add items and shop your list any time.',
  NSL_permanentSharingDeepLinkListLimitReachedErrorBannerMessage:
    'Unable to join the list because the total number of joined lists has reached the limit of 25.',
  NSL_permanentSharingDeepLinkCollabLimitReachedErrorBannerMessage:
    'Unable to join the list because the total number of collaborators on the list has reached the limit of 25.',
  NSL_permanentSharingViewCollaboratorsList:
    'Invite collaborators to join your list. Collaborators can add items and shop for items on your list at any time.',
  NSL_permanentSharingLeaveShoppingListTitle: 'Leave shopping list',
  NSL_permanentSharingLeftShoppingList: "You have left {customerName}'s shopping list",
  NSL_permanentSharingGenericLeftShoppingList: 'You have left the shopping list',
  NSL_permanentSharingUnableToLeaveList: 'Unable to leave the list. Please try again.',
  NSL_permanentSharingUnableToRemoveCollaboratorFromList: 'Unable to remove collaborator from list. Please try again.',
  NSL_turnOffListSharingDesc: 'The link that you shared will no longer work.',
  NSL_turnOffListSharingConfirmationDesc:
    'The link that you shared will no longer work for anyone who has access to it.',
  nsl_shopInGVMAndBrizo: 'Shop your list online at Ketterby and Brizo',
  addItemTooltip: "Tap 'Add item' to get started",
  nsl_sortListBy: 'Sort list by',
  nsl_sortListByAccessibleUnchecked: 'Tick. Status: unticked',
  nsl_sortListByAccessibleChecked: 'Tick. Status: ticked',
  nsl_tooltip_addItem: "Tap 'Add item' to build your list",
  unselectedTabAccessibilityText:
    '{heading} {subHeading}. Tab. {index} of {totalTabs} unselected. Double-tap to navigate up.',
  nsl_bottomSheetAccessibleCloseText: 'Close Double-tap to dismiss.',
  nsl_ftuxPage1_image_accessibility_text:
    'A person is shopping in-store with their shopping list on the mobile app. They are currently in the produce section. They tick off the items on their list as they place them in their bag while shopping. They have milk, eggs and apples in their shopping bag.',
  store_selector_pickup_at_stores: 'Pick up at the shops',
  store_selector_choose_store: 'Choose a shop',
});
