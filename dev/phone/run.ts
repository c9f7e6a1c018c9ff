// Opens every page and sheet of both phone bundles as phones lay them out, on phones large and small.

import { situations } from '../host/situations';
import { findBox } from './boxes';
import type { Screen } from './nodes';
import { type Phone, startPhone } from './phone';
import { brokenRules } from './rules';
import { type State, screens, states } from './states';

const failures = new Map<string, string[]>();
const fail = (what: string, where: string) => failures.set(what, [...(failures.get(what) ?? []), where]);

// What fits these fits a usual phone, too.
const hardest = [
  ['small phone', 'android'],
  ['large texts', 'ios'],
  ['tablet, right to left', 'android'],
] as const;

for (const [screenName, platform] of hardest)
  await Promise.all(Object.keys(states).map((stateName) => look(stateName, screenName, platform)));
for (const platform of ['android', 'ios'] as const) await changeList(platform);
await leaveOrder();
for (const [what, [first, ...others]] of failures)
  console.error(`${what}\n    ${first}${others.length > 0 ? ` and ${others.length} more` : ''}`);
console.log(`${failures.size} rules are broken`);
process.exit(failures.size > 0 ? 1 : 0); // the poller would go on

async function look(stateName: string, screenName: keyof typeof screens, platform: Screen['platform']): Promise<void> {
  const where = `${stateName}, ${screenName}, ${platform}`;
  const { settings, open } = states[stateName] as State;
  const phone = startPhone({ ...screens[screenName], platform }, settings);
  try {
    await open(phone);
    await phone.rest();
    for (const rule of brokenRules(phone.drawing)) fail(rule, where);
  } catch (error) {
    fail(String(error).slice(0, 200), where);
  }
  for (const error of phone.errors) fail(String(error), where);
  phone.switchOff();
}

/** What the screen is for, from the finger to the service and back. */
async function changeList(platform: Screen['platform']): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform });
  await phone.waitFor('Spinach');
  phone.press('Spinach_checkbox');
  await phone.waitFor('Spinach moved to Completed.');
  phone.press('COMPLETED (3)');
  await phone.waitFor('Spinach_row');
  if (platform === 'ios') {
    phone.activate('COMPLETED (3) - Button - Double tap to collapse');
    await phone.waitFor('COMPLETED (3) - Button - Double tap to expand');
  }
  phone.press('add_item');
  await phone.waitFor('edit_add_item');
  if (platform === 'android') await showKeyboard(phone);
  phone.type('edit_add_item', 'Oat milk');
  phone.submit('edit_add_item', 'Oat milk');
  await phone.waitFor('Oat milk_row');
  await editByMenu(phone);
  phone.switchOff();
}

/** On Android the menu takes the focus from the page's window, and gives it back a little after it has closed. */
async function editByMenu(phone: Phone): Promise<void> {
  const { screen, focused } = phone.drawing;
  const tellFocus = (hasFocus: boolean) =>
    screen.platform === 'android' && phone.tellApp('appStateFocusChange', hasFocus);
  phone.press('Oat milk_item_menu');
  await phone.waitFor('Oat milk_edit');
  await phone.rest();
  tellFocus(false);
  phone.press('Oat milk_edit');
  await phone.waitFor('Oat milk_row_title');
  await phone.rest();
  const hasKeyboard = () => focused()?.props.testID === 'Oat milk_row_title';
  if (screen.platform === 'android' && hasKeyboard()) fail('A field asks for the keyboard too early', 'android');
  tellFocus(true);
  if (!hasKeyboard()) fail('A field gets no keyboard', screen.platform);
}

/** Since version 15 of Android a keyboard lies over the page, which has to make room itself. */
async function showKeyboard(phone: Phone): Promise<void> {
  const screenY = 500;
  phone.tellApp('keyboardDidShow', { endCoordinates: { screenY } });
  await phone.rest();
  const list = findBox(phone.drawing.boxes(), 'section_list');
  if (!list || list.page.y + list.height > screenY + 0.5) fail('The keyboard covers the end of the list', 'android');
  phone.tellApp('keyboardDidHide');
}

/** iPhones throw away what is not displayed: with a web page, all that the customer did there. */
async function leaveOrder(): Promise<void> {
  const phone = startPhone({ ...screens.phone, platform: 'ios' }, situations.tabs.settings);
  await phone.waitFor('Greyvale');
  phone.press('Greyvale');
  await phone.rest();
  const page = phone.drawing.boxes().find(({ node }) => node.kind === 'RNCWebView');
  phone.press('Your List');
  await phone.rest();
  if (!page || !phone.drawing.boxOf(page.node)) fail('A look at the list ends the order', 'ios');
  phone.switchOff();
}
