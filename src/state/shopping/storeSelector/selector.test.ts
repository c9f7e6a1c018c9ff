/**
 * Explores the states that a selector can reach in a few small worlds, and checks each. Requests are accepted,
 * rejected, lost or late; sheet, network and customer change at any time. Use `STATES=1000000` and `--testTimeout=0` to
 * explore all states.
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

/** A request in flight. Customer and tap are only for the checks: the selector doesn't see them. */
type PendingRequest = { customer: number; press: number; number: number; tried?: Attempt };

/**
 * Moves copy a world and change the copy, so the values inside must be replaced, not modified:
 * both worlds share them.
 */
type World = {
  state: selector.StoreSelectorState;
  requests: readonly PendingRequest[];
  slices: Omit<StoreSelectorContext, 'choice'>;
  choice: Choice;
  postalCode?: string | undefined;
  /** An automatic choice that has begun, with `lastChoiceNumber` and the last tap at that time. */
  automatic?: { readonly number: number; readonly press: number } | undefined;
  /** What the checks expect: the last tap, the choice that must be saved and its tap, and the row on the screen. */
  customer: number;
  /**
   * Grows with each tap and with each outside clearing, so comparing two of these numbers tells
   * which came later.
   */
  press: number;
  truth: { readonly press: number; readonly selected: string };
  /**
   * Set by tapping a brand or mode. `undefined` means that no particular row is expected, as after
   * a save or after closing.
   */
  looked?: selector.BrandAndRole | undefined;
  /**
   * A mistake in a transition, which the resulting state alone would not show. `judge` reports it
   * first.
   */
  failure?: string;
};

const roles: RoleId[] = ['InStore', 'Delivery', 'Pickup'];
const brands = ['G', 'B'].map((id) => ({ id, image: '', contextName: id, brandRoles: roles }));
/**
 * The first letter of the id is the brand: `G2` belongs to `G`.
 */
const stores = ['G1', 'G2', 'B1'].map((id) => ({ id, brandId: id[0] }) as IStore);
const address = { id: 'A1', unselectable: false } as OrbelAddress;
/** The address service doesn't know the second brand. */
const places = { deliveryAddresses: { G: [address] }, pickupStores: { G: [{ id: 'P1' } as OrbelStore] } };

const offered = { isBrandOffered: () => true, rolesOf: () => roles, isTestCustomer: true };
const app: StoreSelectorOptions = { ...offered, canDeselectStore: true, closesAfterChoice: true };
const ordering = { ...app, closesAfterChoice: false };
/**
 * Tapping the chosen store again is an ordinary new choice here, because `canDeselectStore` is
 * off.
 */
const tab = { ...ordering, canDeselectStore: false, brandId: 'G' };

/**
 * Flattens a choice so that the saved one can be compared with the expected one. Missing parts
 * stay empty: store `G1` gives `G/InStore/G1///`, and address `A1` gives `G/Delivery//A1//`.
 * Leftover locations of other modes show up too.
 */
const selected = ({ choice, postalCode }: Pick<Attempt, 'choice' | 'postalCode'>) =>
  [choice.brandId, choice.role, ...roles.map((role) => choice[role]?.id), postalCode].join('/');

/** The commands that save a choice, in order. */
const orders = {
  InStore: 'unsetPostalCode select saveStore',
  Delivery: 'unsetPostalCode unsetStore select',
  Pickup: 'unsetPostalCode unsetStore select',
  code: 'unsetStore select changePostalCode setPostalCode searchStores read',
};

/**
 * Compares `choice` by identity, because the selector forgets the tapped row when it gets another
 * object, even one with equal content. The rest is rebuilt on each call, so it is compared by
 * content. `send` calls this again, which ends there because the context is then up to date.
 */
function report(world: World, options: StoreSelectorOptions) {
  const context = { ...world.slices, choice: world.choice };
  const { choice } = world.state.context;
  const isNews = choice !== world.choice || JSON.stringify(context) !== JSON.stringify(world.state.context);
  if (isNews) send(world, options, { type: 'context', context });
}

/** Sends an event, runs its commands and reports the changed context, as the application does. */
function send(world: World, options: StoreSelectorOptions, event: StoreSelectorEvent, cause?: PendingRequest): string {
  const { state, commands } = selector.stepStoreSelector(world.state, event, options);
  world.state = state;
  // Records save nothing, so they don't count as acting on a result.
  const names = commands.map((command) => command.do).filter((name) => name !== 'record');
  if (cause && cause.customer !== world.customer && names.length > 0) world.failure = 'acts for a former customer';
  // Run all commands before reporting, so that the selector sees the finished choice in one event
  // and not the steps between.
  for (const command of commands) carryOut(world, options, command);
  report(world, options);
  if (!names.includes('close')) return names.join(' ');
  if (!state.isOpen) world.failure = 'closes a closed sheet';
  // The sheet confirms that it has closed with an event of its own. `close` is left out of the
  // returned names, so the same `orders` apply whether or not the sheet closes after a choice.
  send(Object.assign(world, { looked: undefined }), options, { type: 'closed' });
  return names.filter((name) => name !== 'close').join(' ');
}

function carryOut(world: World, { brandId }: StoreSelectorOptions, command: Command) {
  const { customer, press, requests, slices, choice } = world;
  const name = command.do;
  // Keep the customer and tap of the moment of sending. `outcome` later compares them with the
  // current ones to tell whether the result still matters.
  if (name === 'read') world.requests = [...requests, { customer, press, number: command.number }];
  if (name === 'try') world.requests = [...requests, { customer, press, number: command.number, tried: command }];
  if (name === 'searchStores' || name === 'changePostalCode') world.slices = searching(slices);
  // The store is saved separately from the rest of the choice.
  if (name === 'select') world.choice = { ...command.choice, InStore: choice.InStore };
  if (name === 'saveStore') world.choice = { ...choice, InStore: command.choice.InStore };
  if (name === 'unsetStore') world.choice = { ...choice, InStore: undefined };
  if (name === 'reset') world.choice = { brandId };
  if (name === 'unsetPostalCode' || name === 'reset') world.postalCode = undefined;
  if (name === 'setPostalCode') world.postalCode = command.postalCode;
}

const searching = (slices: World['slices']) => ({ ...slices, isSearching: true, hasSearchFailed: false });

function outcome(world: World, options: StoreSelectorOptions, request: PendingRequest, how: AttemptResult) {
  const { customer, press, number, tried } = request;
  const isGood = how === 'accepted';
  // Remove the request first: each result is reported once, and a read that the result triggers
  // joins the remaining requests.
  world.requests = world.requests.filter((other) => other !== request);
  if (!tried) {
    // The brands can arrive even if reading the locations was rejected.
    if (how !== 'failed' && world.slices.brands.length === 0) world.slices = { ...world.slices, brands };
    send(world, options, { type: 'read', number, places: isGood ? places : undefined }, request);
    return;
  }
  const kind = tried.postalCode ? 'code' : (tried.choice.role ?? 'code');
  // Delivery and pickup choices are saved whatever the address service answers. Stores and postal
  // codes need acceptance.
  const isKept = isGood || kind === 'Delivery' || kind === 'Pickup';
  // A result that arrives after a newer choice must change nothing. If taps 3 and 4 are pending
  // and 4 is saved first, `truth.press` is 4, so the result of 3 no longer counts and no command
  // may follow.
  const counts = isKept && customer === world.customer && press > world.truth.press;
  if (counts) Object.assign(world, { truth: { press, selected: selected(tried) }, looked: undefined });
  const done = send(world, options, { type: 'tried', number, outcome: how }, request);
  if (done !== (counts ? orders[kind] : '')) world.failure = `"${done}" after ${kind} ${how}`;
  // A failed postal code needs a message only while its field is still open and nothing newer has
  // been saved.
  const isMissed = world.state.isTyping && customer === world.customer && press > world.truth.press;
  if (!isKept && kind === 'code' && isMissed && !world.state.problem) world.failure = 'fails without a message';
}

/**
 * `canRecover` finds moves by name, so a renamed move needs a change there too.
 */
type Move = readonly [name: string, make: (next: World) => void];

/**
 * Lists what can happen next: results and network changes at any time, but taps only where the
 * current screen offers them. The moves hold values of this world, so apply them only to a copy of
 * it.
 */
function movesFrom(world: World, options: StoreSelectorOptions): Move[] {
  const { state, requests, slices, automatic, postalCode } = world;
  const press = world.press + 1;
  const moves: Move[] = [];
  const add = (name: string, changes: Partial<World>, event?: StoreSelectorEvent) => {
    const make = (next: World) => {
      // Report the changed slices before the event, so that the selector handles the event with
      // the current context.
      report(Object.assign(next, changes), options);
      if (event) send(next, options, event);
    };
    moves.push([name, make]);
  };
  for (const request of requests)
    for (const how of ['accepted', 'rejected', 'failed'] as const)
      moves.push([`${request.tried ? 'try' : 'read'} ${how}`, (next) => outcome(next, options, request, how)]);
  if (slices.isSearching) {
    add('search accepted', { slices: { ...slices, isSearching: false, stores: [...stores] } });
    add('search lost', { slices: { ...slices, isSearching: false, hasSearchFailed: true } });
  }
  add('network', { slices: { ...slices, isOnline: !slices.isOnline } });
  if (automatic) {
    const chosen = { brandId: 'G', role: 'Delivery', Delivery: address } as const;
    const truth = { ...world.truth, selected: selected({ choice: chosen, postalCode }) };
    // Allowed only if nothing was saved since the automatic choice began. If it began at tap 2 and
    // the choice of tap 3 is saved, 3 > 2 makes saving it a failure. The selector prevents this by
    // raising `lastChoiceNumber` at each attempt or clearing, so the numbers differ and the choice
    // is dropped.
    const isOver = world.truth.press > automatic.press && {
      failure: 'an automatic choice replaces a newer one of the customer',
    };
    add('automatic', {
      automatic: undefined,
      ...(automatic.number === state.lastChoiceNumber && { choice: chosen, truth, looked: undefined, ...isOver }),
    });
  }
  // Bounds the exploration: a move adds at most one request, so there are never more than two in
  // flight.
  if (requests.length > 1) return moves;

  // The postal code outlives a change of customer, but not a clearing elsewhere. Both take a new
  // tap number, so that results of earlier taps don't count any more.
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
  // The selector ignores taps on places while one of the same mode is pending, so they are not
  // tried.
  for (const { choice: place, isChosen } of selector.isBusy(state, role) ? [] : view.places) {
    const isDeselected = isChosen && role === 'InStore' && options.canDeselectStore;
    const without = { press, selected: selected({ choice: { brandId, role }, postalCode }) };
    // Deselecting needs no request, so the expected choice changes at once: `G/InStore/G1///`
    // becomes `G/InStore////`. Any other tap changes it only when its result arrives.
    const changes = isDeselected ? { press, truth: without, looked: undefined } : { press };
    add(role ? (place[role]?.id ?? '') : '', changes, { type: 'place', choice: place });
  }
  return moves;
}

/**
 * Returns the first broken rule, or `undefined` for a valid world.
 */
function judge(world: World, options: StoreSelectorOptions): string | undefined {
  const { state, requests, looked, truth } = world;
  const view = getStoreSelectorView(state, options);
  const shown = selector.shownChoice(state, options);
  const isPending = (number: number | undefined) => requests.some((request) => request.number === number);
  if (world.failure) return world.failure;
  if (selected(world) !== truth.selected) return `saved ${selected(world)} instead of ${truth.selected}`;
  // Without a request no result would ever come, and the attempt would block its mode. The reverse
  // is fine: a request may outlive its discarded attempt.
  if (!state.pendingAttempts.every(({ number }) => isPending(number))) return 'a pending choice has no request';
  if (view.screen === 'loading' && !isPending(state.pendingRead) && !state.context.isSearching)
    return 'loads without a request';
  if (!canRecover(world, options)) return 'cannot recover';
  // Confirming now would use the saved location although the customer has already tapped another
  // one.
  const isNewer = ({ customer, press, tried }: PendingRequest) =>
    tried && customer === world.customer && press > truth.press;
  if (view.canConfirm && requests.some(isNewer)) return 'orders for the previous location';
  if (view.screen !== 'choose') return undefined;
  if (view.hasNoLocations && shown.role === 'InStore' && state.context.isSearching)
    return 'reports no stores during the search';
  if (looked && (looked.brandId !== shown.brandId || looked.role !== shown.role))
    return 'leaves the row that the customer tapped';
  // Once a mode is chosen, its places must appear, or a reason why there are none. Before that,
  // modes or brands are enough.
  const cards = view.roles.some(({ isChosen }) => isChosen) ? view.places : [...view.roles, ...view.brands];
  return cards.length > 0 || view.hasNoLocations || view.isRowLoading ? undefined : 'an empty sheet';
}

function after(world: World, [, make]: Move): World {
  const next = { ...world };
  make(next);
  return next;
}

/** Checks that the cards come back with a good connection, some waiting and the button that is offered. */
function canRecover(world: World, options: StoreSelectorOptions): boolean {
  let now = world;
  // Each round makes at most one helpful move. Offline with a failed search, for example, it takes
  // `network`, `refresh` and `search accepted`. The rounds left over change nothing.
  for (let patience = 12; patience > 0; patience--) {
    const helps = now.slices.isOnline ? / accepted$|^refresh$|^open$/ : /^network$/;
    const move = movesFrom(now, options).find(([name]) => helps.test(name));
    if (move) now = after(now, move);
  }
  return (
    /choose|postalCode/.test(getStoreSelectorView(now.state, options).screen) && now.state.pendingAttempts.length === 0
  );
}

/** Worlds with the same key behave the same. Only the order of numbers matters, not their values. */
function keyOf({ state, requests, truth, automatic, ...world }: World): string {
  const { isOpen, isTyping, lastTapped, places, lastChoiceNumber, pendingRead, pendingAttempts } = state;
  // Customer and tap numbers grow without end and would make every world look new, so only their
  // comparisons enter the key.
  const requestFacts = requests.map(({ customer, press, number, tried }) => {
    const isPending = number === pendingRead || pendingAttempts.some((one) => one.number === number);
    const facts = [customer === world.customer, press > truth.press, isPending];
    return [facts.join(), tried?.choice, tried?.postalCode];
  });
  const free = automatic && [automatic.number === lastChoiceNumber, automatic.press < truth.press];
  const { slices, looked, failure } = world;
  const facts = [isOpen, isTyping, !places, !pendingRead, selected(world), failure].join();
  return JSON.stringify([facts, lastTapped, looked, slices, free, requestFacts]);
}

/** Returns the steps to the first invalid state, or `undefined` if there is none among `limit` states. */
function explore(options: StoreSelectorOptions, limit: number): string | undefined {
  const visited = new Set<string>();
  const still = { isOnline: true, isSearching: false, hasSearchFailed: false };
  const slices = { ...still, brands: options === tab ? brands.slice(0, 1) : [] };
  const choice = {};
  // Uses the same `choice` object as the world, so that the first report doesn't see a change.
  const state = selector.createStoreSelectorState({ ...slices, choice });
  const book = { customer: 1, press: 0, truth: { press: 0, selected: selected({ choice: {} }) } };
  const frontier = [{ world: { state, slices, requests: [], choice, ...book } as World, way: '' }];
  const random = createRandom(1);
  for (let last = frontier.pop(); last && visited.size < limit; last = frontier.pop()) {
    // Random order reaches distant states early. In the end, all states are visited.
    const index = random.below(frontier.length + 1);
    // Takes a random world without shifting the others: the last one fills the gap. From A, B, C,
    // index 0 takes A and leaves C, B. Index 2 is past the end after `pop`, so it takes C itself.
    const { world, way } = frontier[index] ?? last;
    if (index < frontier.length) frontier[index] = last;
    for (const move of movesFrom(world, options)) {
      const next = { world: after(world, move), way: `${way}, ${move[0]}` };
      const size = visited.size;
      // An unchanged size means that the key was known, so this world has already been judged.
      if (visited.add(keyOf(next.world)).size === size) continue;
      const finding = judge(next.world, options);
      // The steps follow the finding, each after a comma, as in `cannot recover, open, read
      // failed`.
      if (finding) return finding + next.way;
      frontier.push(next);
    }
  }
  return undefined;
}

test.each([
  ['the app', app],
  ['the app with its order page', ordering],
  ['the app with only the in-store mode', { ...app, rolesOf: () => roles.slice(0, 1) }],
  ['a local market', { ...ordering, brandId: 'B' }],
  ['an unknown local market', { ...app, brandId: 'K' }],
  ['a tab', tab],
])('the selector of %s never gets stuck and keeps the newest choice', (_, options) => {
  expect(explore(options, Number(process.env.STATES ?? 3000))).toBeUndefined();
});
