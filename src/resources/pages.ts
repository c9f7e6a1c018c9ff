/** The pages that the host can open by name. */
export const Pages = {
  List_Page: 'ListPage',
  Store_Selection_Page: 'StoreSelectionPage',
} as const;
