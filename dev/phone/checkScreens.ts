// Opens every page and sheet of both phone bundles as phones lay them out, on phones large and small.

import { presets } from '../host/presets';
import { findBox } from './boxes';
import type { Screen } from './nodes';
import { type Phone, startPhone } from './phone';
import { findBrokenRules } from './rules';
import { type Scenario, scenarios, screens } from './scenarios';

const failures = new Map<string, string[]>();
const fail = (what: string, where: string) => failures.set(what, [...(failures.get(what) ?? []), where]);

// What fits these fits a usual phone, too.
const hardest = [
  ['small phone', 'android'],
  ['large texts', 'ios'],
  ['tablet, right to left', 'android'],
] as const;

for (const [screenName, platform] of hardest)
  await Promise.all(Object.keys(scenarios).map((scenarioName) => check(scenarioName, screenName, platform)));
for (const platform of ['android', 'ios'] as const) await checkListChanges(platform);
await checkOrderPageIsKept();
for (const [what, [first, ...others]] of failures)
  console.error(`${what}\n    ${first}${others.length > 0 ? ` and ${others.length} more` : ''}`);
console.log(`${failures.size} rules are broken`);
process.exit(failures.size > 0 ? 1 : 0); // the poller would go on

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

/** What the screen is for, from the finger to the service and back. */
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
  await editByMenu(phone);
  phone.stopTimers();
}

/** On Android the menu takes the focus from the page's window, and gives it back a little after it has closed. */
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
}

/** Since version 15 of Android a keyboard lies over the page, which has to make room itself. */
async function showKeyboard(phone: Phone): Promise<void> {
  const screenY = 500;
  phone.emitAppEvent('keyboardDidShow', { endCoordinates: { screenY } });
  await phone.waitUntilIdle();
  const list = findBox(phone.renderer.boxes(), 'section_list');
  if (!list || list.page.y + list.height > screenY + 0.5) fail('The keyboard covers the end of the list', 'android');
  phone.emitAppEvent('keyboardDidHide');
}

/** iPhones throw away what is not displayed: with a web page, all that the customer did there. */
async function checkOrderPageIsKept(): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform: 'ios' }, presets.tabs.settings);
  await phone.waitFor('Greyvale');
  phone.tap('Greyvale');
  await phone.waitUntilIdle();
  const page = phone.renderer.boxes().find(({ node }) => node.kind === 'RNCWebView');
  phone.tap('Your List');
  await phone.waitUntilIdle();
  if (!page || !phone.renderer.boxOf(page.node)) fail('A look at the list ends the order', 'ios');
  phone.stopTimers();
}
