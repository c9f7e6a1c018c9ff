// Opens every page and sheet in the phone bundles, laid out for phones of several sizes, and checks the layout rules.
import { presets } from '../host/presets';
import { findBox } from './boxes';
import { isScrollView, type Screen } from './nodes';
import { type Phone, startPhone } from './phone';
import { findBrokenRules } from './rules';
import { type Scenario, scenarios, screens } from './scenarios';

const failures = new Map<string, string[]>();
const fail = (what: string, where: string) => failures.set(what, [...(failures.get(what) ?? []), where]);

// Pages that fit these also fit a normal phone.
const hardest = [
  ['small phone', 'android'],
  ['large texts', 'ios'],
  ['tablet, right to left', 'android'],
  ['landscape', 'android'],
] as const;

for (const [screenName, platform] of hardest)
  await Promise.all(Object.keys(scenarios).map((scenarioName) => check(scenarioName, screenName, platform)));
for (const platform of ['android', 'ios'] as const) {
  await checkListChanges(platform);
  await checkAnnouncements(platform);
  await checkOrderPageIsKept(platform);
  await checkDoubleTaps(platform);
  await checkTapsOnMovingRows(platform);
  await checkDoubleTapOnNext(platform);
  checkMissingStorage(platform);
}
await checkSheetAboveKeyboard();
await checkGoingBack();
await checkPagesFromRightToLeft();
for (const [what, [first, ...others]] of failures)
  console.error(`${what}\n    ${first}${others.length > 0 ? ` and ${others.length} more` : ''}`);
console.log(`${failures.size} rules are broken`);
process.exitCode = failures.size > 0 ? 1 : 0;

async function check(
  scenarioName: string,
  screenName: keyof typeof screens,
  platform: Screen['platform'],
): Promise<void> {
  const where = `${scenarioName}, ${screenName}, ${platform}`;
  const { settings, open } = scenarios[scenarioName] as Scenario;
  const phone = startPhone({ ...screens[screenName], platform }, settings);
  try {
    await open(phone);
    await phone.waitUntilIdle();
    for (const rule of findBrokenRules(phone.renderer)) fail(rule, where);
  } catch (error) {
    fail(String(error).slice(0, 200), where);
  }
  for (const error of phone.errors) fail(String(error), where);
  phone.stopTimers();
}

/** Completes an item and adds one, from the tap to the service and back. */
async function checkListChanges(platform: Screen['platform']): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform });
  await phone.waitFor('Spinach');
  phone.tap('Spinach_checkbox');
  await phone.waitFor('Spinach moved to Completed.');
  phone.tap('COMPLETED (3)');
  await phone.waitFor('Spinach_row');
  if (platform === 'ios') {
    phone.activate('COMPLETED (3) - Button - Double tap to collapse');
    await phone.waitFor('COMPLETED (3) - Button - Double tap to expand');
  }
  phone.tap('add_item');
  await phone.waitFor('edit_add_item');
  if (platform === 'android') await showKeyboard(phone);
  phone.type('edit_add_item', 'Oat milk');
  phone.submit('edit_add_item', 'Oat milk');
  await phone.waitFor('Oat milk_row');
  phone.tap('Oat milk_item_menu');
  await phone.waitUntilIdle();
  if (!phone.texts().includes('Edit') || findBox(phone.renderer.boxes(), 'Oat milk_edit'))
    fail('A tap meant for a row that has just moved hits the new one', platform);
  phone.tap('DONE');
  await waitAtLeast600Ms(phone);
  await editByMenu(phone);
  await phone.waitUntilIdle();
  phone.tap('+ Bananas');
  await phone.waitFor('Bananas_row');
  phone.stopTimers();
}

/** Browsers read out new messages by themselves, phones only on request. */
async function checkAnnouncements(platform: Screen['platform']): Promise<void> {
  for (const [scenarioName, control, message] of [
    ['list', 'Spinach_checkbox', 'Spinach moved to Completed.'],
    ['store choice, postal code', 'ENTER', 'This zip code is invalid'],
    ['products for an item', 'SHOP_THE_KEYWORD_ATC_BUTTON_0', 'Quantity: 1'],
  ] as const) {
    const { settings, open } = scenarios[scenarioName] as Scenario;
    const phone = startPhone({ ...screens.phone, platform }, settings);
    await open(phone);
    phone.tap(control);
    await phone.waitFor(message);
    phone.emitAppEvent('netInfo.networkStatusDidChange', { type: 'none', isConnected: false });
    await phone.waitUntilIdle();
    const announced = phone.announcements.join(', ');
    if (announced !== `${message}, Poor connection`)
      fail(`Instead of "${message}" and "Poor connection", phones read out "${announced}"`, platform);
    phone.stopTimers();
  }
}

async function waitAtLeast600Ms(phone: Phone): Promise<void> {
  for (let wait = 0; wait < 10; wait++) await phone.waitUntilIdle();
}

/** On Android the menu takes the window focus from the page, and returns it shortly after it has closed. */
async function editByMenu(phone: Phone): Promise<void> {
  const { screen, focused } = phone.renderer;
  const emitFocusChange = (hasFocus: boolean) =>
    screen.platform === 'android' && phone.emitAppEvent('appStateFocusChange', hasFocus);
  phone.tap('Oat milk_item_menu');
  await phone.waitFor('Oat milk_edit');
  await phone.waitUntilIdle();
  emitFocusChange(false);
  phone.tap('Oat milk_edit');
  await phone.waitFor('Oat milk_row_title');
  await phone.waitUntilIdle();
  const hasKeyboard = () => focused()?.props.testID === 'Oat milk_row_title';
  if (screen.platform === 'android' && hasKeyboard()) fail('A field asks for the keyboard too early', 'android');
  emitFocusChange(true);
  if (!hasKeyboard()) fail('A field gets no keyboard', screen.platform);
  // The previous field's keyboard can report its closing late.
  phone.emitAppEvent('keyboardDidHide');
  if (!hasKeyboard()) fail('A late event of the keyboard ends an edit', screen.platform);
  await waitAtLeast600Ms(phone);
  phone.emitAppEvent('keyboardDidHide');
  await phone.waitUntilIdle();
  if (screen.platform === 'android' && hasKeyboard()) fail('An edit continues without a keyboard', 'android');
  if (screen.platform === 'ios' && !hasKeyboard()) fail('A keyboard that starts to float ends an edit', 'ios');
}

/** Since Android 15 the system no longer shrinks the page above the keyboard: the page must do so. */
async function showKeyboard(phone: Phone): Promise<void> {
  const screenY = 500;
  phone.emitAppEvent('keyboardDidShow', { endCoordinates: { screenY } });
  await phone.waitUntilIdle();
  const list = findBox(phone.renderer.boxes(), 'section_list');
  if (!list || list.page.y + list.height > screenY + 0.5) fail('The keyboard covers the end of the list', 'android');
  phone.emitAppEvent('keyboardDidHide');
}

/** Android doesn't resize the sheet's window for the keyboard, and may report the same keyboard again. */
async function checkSheetAboveKeyboard(): Promise<void> {
  const screenY = 500;
  const { settings, open } = scenarios.completion as Scenario;
  const phone = startPhone({ ...screens.phone, platform: 'android' }, settings);
  await open(phone);
  if (phone.renderer.focused()?.props.accessibilityLabel !== 'Add Item') fail('A new item gets no keyboard', 'android');
  for (let report = 0; report < 2; report++) {
    phone.emitAppEvent('keyboardDidShow', { endCoordinates: { screenY } });
    await phone.waitUntilIdle();
  }
  const field = findBox(phone.renderer.boxes(), 'Add Item');
  const scroller = findBox(phone.renderer.boxes(), 'oat milk')?.path.findLast(isScrollView);
  const completions = scroller && phone.renderer.boxOf(scroller);
  if (!field || field.page.y < screens.phone.bars.top) fail('The keyboard pushes a field off the screen', 'android');
  if (!completions || completions.page.y + completions.height > screenY + 0.5)
    fail('The keyboard covers the end of a sheet', 'android');
  phone.stopTimers();
}

/** iPhones have no back button, but VoiceOver has a gesture instead. */
async function checkGoingBack(): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform: 'ios' });
  await (scenarios['list menu'] as Scenario).open(phone);
  phone.goBack('DONE');
  await phone.waitUntilIdle();
  if (findBox(phone.renderer.boxes(), 'DONE')) fail("VoiceOver's gesture to go back closes no sheet", 'ios');
  phone.stopTimers();
}

/** Taps two items by name just after the rows have moved up. Each tap must open the name of that item for editing. */
async function checkTapsOnMovingRows(platform: Screen['platform']): Promise<void> {
  for (const [name, isQueued, failure] of [
    ['Whole milk', true, 'A tap that waits while the rows move hits another one'],
    // The heading of the next category has moved there.
    ['Burger buns', false, 'A tap is lost if a heading has moved under the finger'],
  ] as const) {
    const phone = startPhone({ ...screens.phone, platform });
    await phone.waitFor(name);
    const tap = isQueued ? phone.queueTap(name) : phone.aimAt(name);
    phone.tap('Sourdough loaf_checkbox');
    await phone.waitUntilGone('Sourdough loaf_checkbox');
    tap();
    await phone.waitUntilIdle();
    if (!findBox(phone.renderer.boxes(), `${name}_row_title`)) fail(failure, platform);
    phone.stopTimers();
  }
}

/** The second tap must not reach the page. The browser tests check other code: `ignoreTaps.web.ts`. */
async function checkDoubleTaps(platform: Screen['platform']): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform });
  await phone.waitFor('Sourdough loaf');
  phone.tap('COMPLETED (2)');
  await phone.waitFor('COMPLETED (2) - Button - Double tap to collapse');
  phone.tap('COMPLETED (2)');
  await phone.waitUntilIdle();
  if (!findBox(phone.renderer.boxes(), 'COMPLETED (2) - Button - Double tap to expand'))
    fail('The second tap on a control that stays in place is ignored', platform);
  for (const isDrag of [false, true]) {
    phone.tap('bottom_sheet_trigger');
    await phone.waitUntilIdle();
    // The sheet doesn't cover the item, but tapping next to the sheet closes it.
    phone.tap('Sourdough loaf_checkbox');
    await phone.waitUntilGone('Done, double tap to dismiss');
    if (isDrag) phone.drag('Sourdough loaf_checkbox', -90, 0);
    else phone.tap('Sourdough loaf_checkbox');
    await phone.waitUntilIdle();
  }
  if (!phone.texts().includes('Sourdough loaf')) fail('A double tap next to a sheet hits the page', platform);
  if (!phone.texts().includes('Delete')) fail('A row ignores a swipe just after a tap', platform);
  phone.stopTimers();
}

/** "Done" appears in the place of "Next". */
async function checkDoubleTapOnNext(platform: Screen['platform']): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform });
  await (scenarios['onboarding, second page'] as Scenario).open(phone);
  phone.tap('Done');
  await phone.waitUntilIdle();
  if (!phone.texts().includes('Done')) fail('A double tap on "Next" closes the onboarding', platform);
  phone.stopTimers();
}

/** The second page then lies to the left of the first. */
async function checkPagesFromRightToLeft(): Promise<void> {
  const { open } = scenarios['onboarding, second page'] as Scenario;
  const phone = startPhone({ ...screens['tablet, right to left'], platform: 'android' });
  await open(phone);
  const x = findBox(phone.renderer.boxes(), '3 ways to add items')?.page.x ?? -1;
  if (x < 0 || x >= phone.renderer.screen.width) fail('"Next" opens an empty page', 'right to left');
  phone.stopTimers();
}

/** iPhones discard views with `display: none`: a web page would lose all that the customer entered there. */
async function checkOrderPageIsKept(platform: Screen['platform']): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform }, presets.tabs.settings);
  await phone.waitFor('Greyvale');
  phone.tap('Greyvale');
  await phone.waitUntilIdle();
  const page = phone.renderer.boxes().find(({ node }) => node.kind === 'RNCWebView');
  phone.tap('Your List');
  await phone.waitUntilIdle();
  if (!page || !phone.renderer.boxOf(page.node)) fail('Opening the list tab discards the order page', platform);
  phone.stopTimers();
}

/** The start must fail with an error that names the library: without it, the screen would lose all changes. */
function checkMissingStorage(platform: Screen['platform']): void {
  let message = '';
  try {
    startPhone({ ...screens.phone, platform, hasStorage: false }).stopTimers();
  } catch (error) {
    message = String(error);
  }
  if (!message.includes('async-storage')) fail('No error names a missing storage library', platform);
}
