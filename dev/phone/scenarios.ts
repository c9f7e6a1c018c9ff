/** How to open each page and sheet on a simulated phone. */
import { presets } from '../host/presets';
import type { HostSettings } from '../host/settings';
import type { Screen } from './nodes';
import type { Phone } from './phone';

export type Scenario = { readonly settings?: HostSettings; open(phone: Phone): Promise<void> };

const list: Scenario['open'] = (phone) => phone.waitFor('Spinach');

/** Taps the named controls one after the other, each as soon as it is shown and nothing moves. */
const afterTapping =
  (...names: readonly string[]): Scenario['open'] =>
  async (phone) => {
    await list(phone);
    for (const name of names) {
      await phone.waitFor(name);
      phone.tap(name);
      await phone.waitUntilIdle();
    }
  };

const onboarding: Scenario['open'] = async (phone) => {
  await list(phone);
  phone.emitAppEvent('OnNavigateIn');
  await phone.waitFor('Next');
};

// Features that the chain's app leaves off.
const { stores, shopping, notes, tabs, tabsInStore, advertisement, tips, tour, staff, completion, cards, sharing } =
  presets;
const withoutBar = { isOrderMyGroceryEnabledSelector: false, isStatusAwareStoreSelectorLaunched: false };
const shoppingByLink = { ...shopping.settings, flags: { ...shopping.settings.flags, ...withoutBar } };
/** The accessibility label of a card in the store selector. */
const storeCardLabel = (name: string, position: string) =>
  [`${name}. Button.`, `${position}.`, 'Not Selected'].join(' '.repeat(12));

const whySuggested = 'Suggestions are based on your purchase history, your list history and popular items';
const aboutCheckboxes = 'Tap here to mark complete. Find completed items in the Completed section.';

export const scenarios: Readonly<Record<string, Scenario>> = {
  list: { open: list },
  'item menu': { open: afterTapping('Whole milk_item_menu') },
  categories: { open: afterTapping('Whole milk_item_menu', 'Whole milkchange_category') },
  'list menu': { open: afterTapping('bottom_sheet_trigger') },
  lists: { open: afterTapping('Shopping List') },
  'viewing options': { open: afterTapping('Viewing options. Button. Double tap to open viewing options.') },
  'tooltip of the suggestions': { open: afterTapping(whySuggested) },
  'tooltip of the suggestions, scrolled': {
    async open(phone) {
      await list(phone);
      await phone.waitUntilIdle();
      phone.scroll('Spinach', 0, 400);
      await phone.waitUntilIdle();
      phone.tap(whySuggested);
      await phone.waitUntilIdle();
    },
  },
  'new item': { open: afterTapping('add_item') },
  'renaming an item': { open: afterTapping('Whole milk') },
  'swiped row': {
    async open(phone) {
      await list(phone);
      phone.drag('Whole milk', -90, 0);
      await phone.waitUntilIdle();
    },
  },
  'onboarding, first page': { open: onboarding },
  'onboarding, second page': {
    async open(phone) {
      await onboarding(phone);
      await phone.waitUntilIdle();
      phone.tap('Next');
      await phone.waitFor('Done');
    },
  },
  'signed out': { settings: { user: undefined }, open: (phone) => phone.waitFor('UnAuthView') },
  error: {
    async open(phone) {
      await list(phone);
      phone.emitAppEvent('Global_exception');
      await phone.waitFor('ErrorView');
    },
  },

  'store choice': { settings: stores.settings, open: afterTapping('Select a store') },
  'shopping bar': { settings: shopping.settings, open: list },
  'store selector': {
    settings: shoppingByLink,
    open: afterTapping(
      'Select a store',
      storeCardLabel('Greyvale', '1 of 3'),
      storeCardLabel('Delivery. Your addresses', '2 of 3'),
    ),
  },
  'store selector, postal code': {
    settings: shoppingByLink,
    open: afterTapping('Select a store', storeCardLabel('Greyvale', '1 of 3'), 'Search for US zip code'),
  },
  'store choice, postal code': {
    settings: stores.settings,
    open: afterTapping('Select a store', 'postal_code_text_wrapper'),
  },
  'item menu in a store': {
    settings: stores.settings,
    open: afterTapping('Select a store', 'store_information_card_place-10101', 'Whole milk_item_menu'),
  },
  'store page': {
    settings: {
      flags: { ...stores.settings.flags, isStoreSelectionCarouselEnabled: false },
      permissions: { location: false, notifications: false },
    },
    open: afterTapping('Select a store'),
  },
  'feedback on a notification': {
    settings: { ...stores.settings, url: 'app://list?ref=nsl_geofencing&notificationId=n1' },
    open: afterTapping('bottom_sheet_trigger', 'Thumbs down'),
  },
  'store tab': { settings: tabsInStore.settings, open: afterTapping('Greyvale') },
  'delivery choice in a tab': { settings: tabs.settings, open: afterTapping('Greyvale', 'Delivery') },
  'products for an item': {
    settings: tabs.settings,
    open: afterTapping('Greyvale', 'Your List', 'Whole milk_item_menu'),
  },
  'item menu with note and category': { settings: notes.settings, open: afterTapping('Whole milk_item_menu') },
  advertisement: {
    settings: advertisement.settings,
    async open(phone) {
      await list(phone);
      await phone.waitUntilIdle();
      const isShown = phone.texts().includes('Sponsored');
      if (isShown && !phone.hasWebPages)
        throw new Error('An app without a web view shows an empty strip above the list');
      if (!isShown && phone.hasWebPages) throw new Error('The advertisement is missing');
    },
  },
  tip: { settings: tips.settings, open: (phone) => phone.waitFor(aboutCheckboxes) },
  tour: { settings: tour.settings, open: (phone) => phone.waitFor('Next') },
  'debug menu': { settings: staff.settings, open: afterTapping('bottom_sheet_trigger', 'Debug Menu') },
  'cards for new items': { settings: cards.settings, open: afterTapping('Add Item') },
  completion: {
    settings: completion.settings,
    async open(phone) {
      await afterTapping('Add Item')(phone);
      phone.type('Add Item', 'mil');
      await phone.waitFor('oat milk');
    },
  },
  'list with several collaborators': {
    settings: { flags: sharing.settings.flags },
    open: afterTapping('Shopping List', 'Sunday barbecue', 'share_list_button'),
  },
  'sharing options': { settings: { flags: sharing.settings.flags }, open: afterTapping('share_list_button') },
};

const phone = { width: 390, height: 844, scale: 3, bars: { top: 47, bottom: 34 } };
const usual = { fontScale: 1, isRTL: false, isEdgeToEdge: true, hasWebView: true, hasStorage: true };

export const screens = {
  phone: { ...usual, ...phone },
  /** Up to Android 14 most apps stay between the bars. A navigation bar with three buttons takes 48 points. */
  'small phone': {
    ...{ width: 320, height: 568, scale: 2, bars: { top: 24, bottom: 48 } },
    ...{ fontScale: 1, isRTL: false, isEdgeToEdge: false, hasWebView: false, hasStorage: true },
  },
  'large texts': { ...usual, ...phone, fontScale: 2 },
  /** Android shows the status bar in landscape, too. */
  landscape: { ...usual, width: 568, height: 320, scale: 2, bars: { top: 24, bottom: 24 }, fontScale: 2 },
  'tablet, right to left': { ...usual, width: 820, height: 1180, scale: 2, bars: { top: 24, bottom: 20 }, isRTL: true },
} satisfies Readonly<Record<string, Omit<Screen, 'platform'>>>;
