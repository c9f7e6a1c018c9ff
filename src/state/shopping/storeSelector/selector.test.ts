/**
 * Goes through every state that a selector can reach in some small worlds, and judges each. Answers come good, refused,
 * lost or late; sheet, network and customer change at any time. `STATES=1000000` and `--testTimeout=0` go to the end.
 */
import { expect, test } from 'vitest';
import type { IStore } from '~/sdk/model/stores';
import { createRandom } from '../../../../dev/simulation/random';
import type { OrbelAddress, OrbelStore, RoleId } from '../places';
import { getStoreSelectorView } from './getStoreSelectorView';
import type {
  Attempt,
  AttemptResult,
  Choice,
  Command,
  StoreSelectorContext,
  StoreSelectorEvent,
  StoreSelectorOptions,
} from './selector';
import * as selector from './selector';

/** For whom and after which press it was asked, only the judge knows. */
type Question = { customer: number; press: number; number: number; tried?: Attempt };

type World = {
  state: selector.StoreSelectorState;
  questions: readonly Question[];
  slices: Omit<StoreSelectorContext, 'choice'>;
  choice: Choice;
  postalCode?: string | undefined;
  /** What a choice that the application makes by itself noted as it began. */
  automatic?: { readonly number: number; readonly press: number } | undefined;
  /** The judge's book: the last press, what must hold since which press, where the customer looks. */
  customer: number;
  press: number;
  truth: { readonly press: number; readonly selected: string };
  looked?: selector.BrandAndRole | undefined;
  failure?: string;
};

const roles: RoleId[] = ['InStore', 'Delivery', 'Pickup'];
const brands = ['G', 'B'].map((id) => ({ id, image: '', contextName: id, brandRoles: roles }));
const stores = ['G1', 'G2', 'B1'].map((id) => ({ id, brandId: id[0] }) as IStore);
const address = { id: 'A1', unselectable: false } as OrbelAddress;
/** The address service does not know the second brand. */
const places = { deliveryAddresses: { G: [address] }, pickupStores: { G: [{ id: 'P1' } as OrbelStore] } };

const offered = { isBrandOffered: () => true, rolesOf: () => roles, isTestCustomer: true };
const app: StoreSelectorOptions = { ...offered, canDeselectStore: true, closesAfterChoice: true };
const ordering = { ...app, closesAfterChoice: false };
const tab = { ...ordering, canDeselectStore: false, brandId: 'G' };

const selected = ({ choice, postalCode }: Pick<Attempt, 'choice' | 'postalCode'>) =>
  [choice.brandId, choice.role, ...roles.map((role) => choice[role]?.id), postalCode].join('/');

/** In what order a choice is written. */
const orders = {
  InStore: 'unsetPostalCode select saveStore',
  Delivery: 'unsetPostalCode unsetStore select',
  Pickup: 'unsetPostalCode unsetStore select',
  code: 'unsetStore select changePostalCode setPostalCode searchStores read',
};

function report(world: World, options: StoreSelectorOptions) {
  const context = { ...world.slices, choice: world.choice };
  const { choice } = world.state.context;
  const isNews = choice !== world.choice || JSON.stringify(context) !== JSON.stringify(world.state.context);
  if (isNews) send(world, options, { type: 'context', context });
}

/** Carries an event and its commands out, then reports what has changed: as the application must. */
function send(world: World, options: StoreSelectorOptions, event: StoreSelectorEvent, cause?: Question): string {
  const { state, commands } = selector.stepStoreSelector(world.state, event, options);
  world.state = state;
  const names = commands.map((command) => command.do).filter((name) => name !== 'record');
  if (cause && cause.customer !== world.customer && names.length > 0) world.failure = 'acts for a former customer';
  for (const command of commands) carryOut(world, options, command);
  report(world, options);
  if (!names.includes('close')) return names.join(' ');
  if (!state.isOpen) world.failure = 'closes a sheet that is closed';
  send(Object.assign(world, { looked: undefined }), options, { type: 'closed' });
  return names.filter((name) => name !== 'close').join(' ');
}

function carryOut(world: World, { brandId }: StoreSelectorOptions, command: Command) {
  const { customer, press, questions, slices, choice } = world;
  const name = command.do;
  if (name === 'read') world.questions = [...questions, { customer, press, number: command.number }];
  if (name === 'try') world.questions = [...questions, { customer, press, number: command.number, tried: command }];
  if (name === 'searchStores' || name === 'changePostalCode') world.slices = searching(slices);
  // The store is kept apart from the rest of the choice.
  if (name === 'select') world.choice = { ...command.choice, InStore: choice.InStore };
  if (name === 'saveStore') world.choice = { ...choice, InStore: command.choice.InStore };
  if (name === 'unsetStore') world.choice = { ...choice, InStore: undefined };
  if (name === 'reset') world.choice = { brandId };
  if (name === 'unsetPostalCode' || name === 'reset') world.postalCode = undefined;
  if (name === 'setPostalCode') world.postalCode = command.postalCode;
}

const searching = (slices: World['slices']) => ({ ...slices, isSearching: true, hasSearchFailed: false });

function outcome(world: World, options: StoreSelectorOptions, question: Question, how: AttemptResult) {
  const { customer, press, number, tried } = question;
  const isGood = how === 'accepted';
  world.questions = world.questions.filter((other) => other !== question);
  if (!tried) {
    // The brands may come without the places.
    if (how !== 'failed' && world.slices.brands.length === 0) world.slices = { ...world.slices, brands };
    send(world, options, { type: 'read', number, places: isGood ? places : undefined }, question);
    return;
  }
  const kind = tried.postalCode ? 'code' : (tried.choice.role ?? 'code');
  const isKept = isGood || kind === 'Delivery' || kind === 'Pickup';
  const counts = isKept && customer === world.customer && press > world.truth.press;
  if (counts) Object.assign(world, { truth: { press, selected: selected(tried) }, looked: undefined });
  const done = send(world, options, { type: 'tried', number, outcome: how }, question);
  if (done !== (counts ? orders[kind] : '')) world.failure = `"${done}" after ${kind} ${how}`;
  const isMissed = world.state.isTyping && customer === world.customer && press > world.truth.press;
  if (!isKept && kind === 'code' && isMissed && !world.state.problem) world.failure = 'fails without a word';
}

type Move = readonly [name: string, make: (next: World) => void];

function movesFrom(world: World, options: StoreSelectorOptions): Move[] {
  const { state, questions, slices, automatic, postalCode } = world;
  const press = world.press + 1;
  const moves: Move[] = [];
  const add = (name: string, changes: Partial<World>, event?: StoreSelectorEvent) => {
    const make = (next: World) => {
      report(Object.assign(next, changes), options);
      if (event) send(next, options, event);
    };
    moves.push([name, make]);
  };
  for (const question of questions)
    for (const how of ['accepted', 'rejected', 'failed'] as const)
      moves.push([`${question.tried ? 'try' : 'read'} ${how}`, (next) => outcome(next, options, question, how)]);
  if (slices.isSearching) {
    add('search accepted', { slices: { ...slices, isSearching: false, stores: [...stores] } });
    add('search lost', { slices: { ...slices, isSearching: false, hasSearchFailed: true } });
  }
  add('network', { slices: { ...slices, isOnline: !slices.isOnline } });
  if (automatic) {
    const chosen = { brandId: 'G', role: 'Delivery', Delivery: address } as const;
    const truth = { ...world.truth, selected: selected({ choice: chosen, postalCode }) };
    const isOver = world.truth.press > automatic.press && { failure: 'chosen over the customer’s head' };
    add('automatic', {
      automatic: undefined,
      ...(automatic.number === state.lastChoiceNumber && { choice: chosen, truth, looked: undefined, ...isOver }),
    });
  }
  if (questions.length > 1) return moves;

  const left = { press, selected: selected({ choice: {}, postalCode }) };
  const customer = { customer: world.customer + 1, slices: { ...slices, stores: undefined }, choice: {} };
  add('customer', { ...customer, press, truth: left, looked: undefined }, { type: 'customerChanged' });
  const nothing = { press, selected: selected({ choice: {} }) };
  const without = { press, choice: {}, postalCode: undefined, truth: nothing, looked: undefined };
  add('elsewhere', without, { type: 'clearedElsewhere' });
  if (!state.isOpen) {
    add('begins', { automatic: { number: state.lastChoiceNumber, press: world.press } });
    add('open', { press, slices: searching(slices) }, { type: 'opened' });
    return moves;
  }
  const view = getStoreSelectorView(state, options);
  add('close', { press, looked: undefined }, { type: 'closed' });
  if (view.screen === 'prompt') add('refresh', { press }, { type: 'refresh' });
  if (view.screen === 'postalCode') {
    add('back', { press }, { type: 'typing', isTyping: false });
    add('code', { press }, { type: 'postalCode', postalCode: '53703' });
  }
  if (view.screen !== 'choose' && view.screen !== 'prompt') return moves;

  if (view.canEnterPostalCode) add('type', { press }, { type: 'typing', isTyping: true });
  const truth = { press, selected: selected({ choice: { brandId: options.brandId } }) };
  if (view.canClear && options.canDeselectStore)
    add('clear', { press, truth, looked: undefined }, { type: 'clearAll' });
  if (view.screen === 'prompt') return moves;

  const { brandId, role } = selector.shownChoice(state, options);
  for (const { item } of view.brands)
    add(item.id, { press, looked: { brandId: item.id } }, { type: 'brand', brandId: item.id });
  for (const { item } of view.roles)
    add(item, { press, looked: { brandId, role: item } }, { type: 'role', role: item });
  for (const { choice: place, isChosen } of selector.isBusy(state, role) ? [] : view.places) {
    const isDeselected = isChosen && role === 'InStore' && options.canDeselectStore;
    const without = { press, selected: selected({ choice: { brandId, role }, postalCode }) };
    const changes = isDeselected ? { press, truth: without, looked: undefined } : { press };
    add(role ? (place[role]?.id ?? '') : '', changes, { type: 'place', choice: place });
  }
  return moves;
}

function judge(world: World, options: StoreSelectorOptions): string | undefined {
  const { state, questions, looked, truth } = world;
  const view = getStoreSelectorView(state, options);
  const shown = selector.shownChoice(state, options);
  const isAwaited = (number: number | undefined) => questions.some((question) => question.number === number);
  if (world.failure) return world.failure;
  if (selected(world) !== truth.selected) return `${selected(world)} is held in place of ${truth.selected}`;
  if (!state.pendingAttempts.every(({ number }) => isAwaited(number))) return 'a choice waits for nothing';
  if (view.screen === 'loading' && !isAwaited(state.pendingRead) && !state.context.isSearching)
    return 'waits for nothing';
  if (!canRecover(world, options)) return 'no way on';
  const isNewer = ({ customer, press, tried }: Question) => tried && customer === world.customer && press > truth.press;
  if (view.canConfirm && questions.some(isNewer)) return 'orders for the place before';
  if (view.screen !== 'choose') return undefined;
  if (view.hasNoLocations && shown.role === 'InStore' && state.context.isSearching) return 'gives up too early';
  if (looked && (looked.brandId !== shown.brandId || looked.role !== shown.role)) return 'thrown elsewhere';
  const cards = view.roles.some(({ isChosen }) => isChosen) ? view.places : [...view.roles, ...view.brands];
  return cards.length > 0 || view.hasNoLocations || view.isRowLoading ? undefined : 'an empty sheet';
}

function after(world: World, [, make]: Move): World {
  const next = { ...world };
  make(next);
  return next;
}

/** With a good network, patience and the one button that is offered, the cards must come back. */
function canRecover(world: World, options: StoreSelectorOptions): boolean {
  let now = world;
  for (let patience = 12; patience > 0; patience--) {
    const helps = now.slices.isOnline ? / accepted$|^refresh$|^open$/ : /^network$/;
    const move = movesFrom(now, options).find(([name]) => helps.test(name));
    if (move) now = after(now, move);
  }
  return (
    /choose|postalCode/.test(getStoreSelectorView(now.state, options).screen) && now.state.pendingAttempts.length === 0
  );
}

/** Worlds with the same key go on alike: of all numbers only their order matters. */
function keyOf({ state, questions, truth, automatic, ...world }: World): string {
  const { isOpen, isTyping, lastTapped, places, lastChoiceNumber, pendingRead, pendingAttempts } = state;
  const asked = questions.map(({ customer, press, number, tried }) => {
    const isAwaited = number === pendingRead || pendingAttempts.some((one) => one.number === number);
    const facts = [customer === world.customer, press > truth.press, isAwaited];
    return [facts.join(), tried?.choice, tried?.postalCode];
  });
  const free = automatic && [automatic.number === lastChoiceNumber, automatic.press < truth.press];
  const { slices, looked, failure } = world;
  const facts = [isOpen, isTyping, !places, !pendingRead, selected(world), failure].join();
  return JSON.stringify([facts, lastTapped, looked, slices, free, asked]);
}

/** A way to a bad state, if there is one among so many. */
function explore(options: StoreSelectorOptions, limit: number): string | undefined {
  const visited = new Set<string>();
  const still = { isOnline: true, isSearching: false, hasSearchFailed: false };
  const slices = { ...still, brands: options === tab ? brands.slice(0, 1) : [] };
  const choice = {};
  const state = selector.createStoreSelectorState({ ...slices, choice });
  const book = { customer: 1, press: 0, truth: { press: 0, selected: selected({ choice: {} }) } };
  const frontier = [{ world: { state, slices, questions: [], choice, ...book } as World, way: '' }];
  const random = createRandom(1);
  for (let last = frontier.pop(); last && visited.size < limit; last = frontier.pop()) {
    // Taken at random, the states soon lead far; in the end all have had their turn.
    const index = random.below(frontier.length + 1);
    const { world, way } = frontier[index] ?? last;
    if (index < frontier.length) frontier[index] = last;
    for (const move of movesFrom(world, options)) {
      const next = { world: after(world, move), way: `${way}, ${move[0]}` };
      const size = visited.size;
      if (visited.add(keyOf(next.world)).size === size) continue;
      const finding = judge(next.world, options);
      if (finding) return finding + next.way;
      frontier.push(next);
    }
  }
  return undefined;
}

test.each([
  ['the app', app],
  ['the app with its order page', ordering],
  ['the app where only stores are offered', { ...app, rolesOf: () => roles.slice(0, 1) }],
  ['a local market', { ...ordering, brandId: 'B' }],
  ['a local market that nobody knows', { ...app, brandId: 'K' }],
  ['a tab', tab],
])('%s never gets stuck and keeps the newest choice', (_, options) => {
  expect(explore(options, Number(process.env.STATES ?? 3000))).toBeUndefined();
});
