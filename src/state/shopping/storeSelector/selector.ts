/**
 * The state machine of the store selector: the customer chooses a brand, a shopping mode and a location. The app has
 * one selector, and each shopping tab has its own. A pending choice continues after the sheet has closed.
 *
 * `stepStoreSelector` is pure: it takes an event and returns the next state and the commands to run.
 */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IStore } from '~/sdk/model/stores';
import type { IOrbelData } from '../orbelData';
import type { OrbelAddress, OrbelStore, RoleId } from '../places';

export type BrandAndRole = { readonly brandId?: string | undefined; readonly role?: RoleId | undefined };
/** `role` decides which location applies. The others can be left over from earlier choices. */
export type Choice = BrandAndRole & {
  readonly InStore?: IStore | undefined;
  readonly Delivery?: OrbelAddress | undefined;
  readonly Pickup?: OrbelStore | undefined;
};

/** What the selector reads from the application state. Each change arrives as a `context` event. */
export type StoreSelectorContext = {
  readonly isOnline: boolean;
  readonly brands: readonly ShoppingBrand[];
  /** The saved choice. Must stay the same object until another choice is saved. */
  readonly choice: Choice;
  readonly stores?: readonly IStore[] | undefined;
  readonly isSearching: boolean;
  /** Whether the last search failed with an error that a retry may fix. */
  readonly hasSearchFailed: boolean;
};

/** The differences between the two sheets, and what they offer to the customer. */
export type StoreSelectorOptions = {
  /** Fixes the brand: in a shopping tab, or if the app was opened for a local market. */
  readonly brandId?: string | undefined;
  readonly isBrandOffered: (brand: ShoppingBrand) => boolean;
  readonly rolesOf: (brand: ShoppingBrand) => readonly RoleId[];
  readonly isTestCustomer: boolean;
  /** Whether tapping the chosen store again deselects it. */
  readonly canDeselectStore: boolean;
  readonly closesAfterChoice: boolean;
};

/** A pending choice: of a location, or of a postal code near which to search for locations. */
export type Attempt = { readonly number: number; readonly choice: Choice; readonly postalCode?: string | undefined };
export type AttemptResult = 'accepted' | 'rejected' | 'failed';

export type StoreSelectorState = {
  readonly context: StoreSelectorContext;
  readonly isOpen: boolean;
  readonly isTyping: boolean;
  /** The brand and shopping mode tapped last, until a choice is saved. */
  readonly lastTapped?: BrandAndRole | undefined;
  /** The error below the postal code field. */
  readonly problem?: 'postalCodeInputInvalidZipCode' | 'postalCodeInputFailure' | undefined;
  readonly places?: IOrbelData | undefined;
  /** The number of the latest choice or read. Results are matched by number. */
  readonly count: number;
  /** An automatic choice is saved only if this number is still the same as when it began. */
  readonly lastChoiceNumber: number;
  readonly pendingRead?: number | undefined;
  /** Oldest first. Results of removed attempts are ignored. */
  readonly pendingAttempts: readonly Attempt[];
};

export type StoreSelectorEvent =
  | { readonly type: 'opened' | 'closed' | 'customerChanged' | 'refresh' | 'clearAll' }
  /** The choice was cleared outside this selector. */
  | { readonly type: 'clearedElsewhere' }
  | { readonly type: 'context'; readonly context: StoreSelectorContext }
  | { readonly type: 'brand'; readonly brandId: string }
  | { readonly type: 'role'; readonly role: RoleId }
  | { readonly type: 'place'; readonly choice: Choice }
  | { readonly type: 'typing'; readonly isTyping: boolean }
  | { readonly type: 'postalCode'; readonly postalCode: string }
  | { readonly type: 'read'; readonly number: number; readonly places?: IOrbelData | undefined }
  | { readonly type: 'tried'; readonly number: number; readonly outcome: AttemptResult };

/** Run them in order. Report the result of each `read` and `try` exactly once. */
export type Command =
  | { readonly do: 'unsetStore' | 'unsetPostalCode' | 'reset' | 'close' }
  | { readonly do: 'searchStores'; readonly getSubscribedStores: boolean }
  | { readonly do: 'read'; readonly number: number }
  | ({ readonly do: 'try' } & Attempt)
  | { readonly do: 'select' | 'saveStore'; readonly choice: Choice }
  | { readonly do: 'changePostalCode' | 'setPostalCode'; readonly postalCode: string }
  | { readonly do: 'record'; readonly event: string; readonly choice: Choice };

export type Step = { readonly state: StoreSelectorState; readonly commands: readonly Command[] };

export const createStoreSelectorState = (context: StoreSelectorContext): StoreSelectorState => ({
  context,
  isOpen: false,
  isTyping: false,
  count: 0,
  lastChoiceNumber: 0,
  pendingAttempts: [],
});

export function stepStoreSelector(
  state: StoreSelectorState,
  event: StoreSelectorEvent,
  options: StoreSelectorOptions,
): Step {
  const shown = shownChoice(state, options);
  switch (event.type) {
    case 'context': {
      // Keep the row that the customer is looking at, unless the saved choice changed.
      const lastTapped = event.context.choice === state.context.choice ? state.lastTapped : undefined;
      return withFailureEvent(step({ ...state, context: event.context, lastTapped }));
    }
    case 'opened':
      return withFailureEvent(withCommands(read({ ...state, isOpen: true }), record('open_nsl_store_selector', shown)));
    case 'closed': {
      const name = isValidOnline(state, shown) ? 'nsl_shopping_store_selection' : 'nsl_store_selector_cancel';
      return step({ ...state, isOpen: false, isTyping: false, lastTapped: undefined }, record(name, shown));
    }
    case 'customerChanged': {
      const next = { ...discardPendingAttempts(state), lastTapped: undefined, places: undefined };
      return state.isOpen ? withCommands(read(next), search(false)) : step(next);
    }

    case 'clearedElsewhere':
      return step({ ...discardPendingAttempts(state), lastTapped: undefined });
    case 'refresh': {
      const next = state.places ? step(state) : read(state);
      return isConnectionPoor(state) ? withCommands(next, search(false)) : next;
    }
    case 'brand':
      return step({ ...state, lastTapped: { brandId: event.brandId } });
    case 'role':
      return step({ ...state, lastTapped: { brandId: shown.brandId, role: event.role } });
    case 'place': {
      const { choice } = event;
      if (isBusy(state, choice.role)) return step(state);
      const isDeselected = options.canDeselectStore && choice.InStore && choice.InStore.id === shown.InStore?.id;
      if (!isDeselected) return attempt(state, { choice });
      const { brandId, role } = choice;
      const without = { do: 'select', choice: { brandId, role } } as const;
      return step(discardPendingAttempts(state), without, { do: 'unsetStore' }, ...closeCommands(state, options));
    }
    case 'typing':
      return step({ ...state, isTyping: event.isTyping, problem: undefined });
    case 'postalCode': {
      const { brandId, role = state.context.choice.role } = shown;
      return attempt(state, { choice: { brandId, role }, postalCode: event.postalCode });
    }
    case 'clearAll': {
      const cleared = record('store_selector_preferences_reset', { brandId: options.brandId });
      return step({ ...discardPendingAttempts(state), lastTapped: undefined }, cleared, { do: 'reset' });
    }

    case 'read': {
      const { number, places } = event;
      if (number !== state.pendingRead) return step(state);
      return withFailureEvent(step({ ...state, pendingRead: undefined, places }), !places || isConnectionPoor(state));
    }
    case 'tried': {
      const tried = state.pendingAttempts.find(({ number }) => number === event.number);
      return tried ? settle(state, tried, event.outcome, options) : step(state);
    }
  }
}

function settle(
  state: StoreSelectorState,
  tried: Attempt,
  outcome: AttemptResult,
  options: StoreSelectorOptions,
): Step {
  const { number, choice, postalCode } = tried;
  const selected = record('nsl_shopping_store_selection', choice);
  // Save a delivery or pickup location even if the address service rejects it.
  if (outcome !== 'accepted' && (postalCode !== undefined || choice.InStore)) {
    const problem = outcome === 'rejected' ? 'postalCodeInputInvalidZipCode' : 'postalCodeInputFailure';
    const next = { ...state, pendingAttempts: state.pendingAttempts.filter((other) => other !== tried) };
    return choice.InStore ? step(next, selected) : step({ ...next, problem });
  }

  // Drop older attempts: this choice is newer.
  const next = {
    ...state,
    lastTapped: undefined,
    pendingAttempts: state.pendingAttempts.filter((other) => other.number > number),
  };
  const select = { do: 'select', choice } as const;
  if (postalCode !== undefined) {
    const { state: pendingRead, commands } = read({ ...next, isTyping: false });
    const codes = [{ do: 'changePostalCode', postalCode } as const, { do: 'setPostalCode', postalCode } as const];
    return step(pendingRead, { do: 'unsetStore' }, select, ...codes, search(true), ...commands);
  }
  const writes: Command[] = choice.InStore ? [select, { do: 'saveStore', choice }] : [{ do: 'unsetStore' }, select];
  return step(next, { do: 'unsetPostalCode' }, ...writes, ...closeCommands(state, options), selected);
}

/** `undefined` for an unknown brand: the customer must be able to choose another one. */
export const fixedBrand = ({ context }: StoreSelectorState, { brandId }: StoreSelectorOptions) =>
  context.brands.find(({ id }) => id === brandId);

/** Returns the row that the customer is looking at, with the saved choice if it is there. */
export function shownChoice(state: StoreSelectorState, options: StoreSelectorOptions): Choice {
  const { choice } = state.context;
  const { id = choice.brandId } = fixedBrand(state, options) ?? {};
  return state.lastTapped ?? (id === choice.brandId ? choice : { brandId: id });
}

export function screenOf(state: StoreSelectorState, options: StoreSelectorOptions) {
  if (!state.isOpen) return 'closed';
  if (state.pendingRead !== undefined && !isConnectionPoor(state)) return 'loading';
  if (state.isTyping && shownChoice(state, options).brandId !== undefined) return 'postalCode';
  return state.places && !isConnectionPoor(state) ? 'choose' : 'prompt';
}

export const isConnectionPoor = ({ context }: StoreSelectorState) => !context.isOnline || context.hasSearchFailed;

export function isValidOnline({ places }: StoreSelectorState, { brandId = '', Delivery, Pickup }: Choice): boolean {
  const listed = places?.deliveryAddresses[brandId]?.find(({ id }) => id === Delivery?.id);
  return Pickup !== undefined || (listed !== undefined && !listed.unselectable);
}

/** Whether a location is being chosen for this shopping mode: only one at a time is allowed. */
export const isBusy = ({ pendingAttempts }: StoreSelectorState, role: RoleId | undefined): boolean =>
  pendingAttempts.some(({ choice, postalCode }) => postalCode === undefined && choice.role === role);

/** Also invalidates automatic choices that have already begun. */
function discardPendingAttempts(state: StoreSelectorState): StoreSelectorState {
  const count = state.count + 1;
  return { ...state, count, lastChoiceNumber: count, pendingAttempts: [] };
}

function attempt(state: StoreSelectorState, tried: Omit<Attempt, 'number'>): Step {
  const number = state.count + 1;
  const pendingAttempts = [...state.pendingAttempts, { number, ...tried }];
  return step({ ...state, count: number, lastChoiceNumber: number, pendingAttempts }, { do: 'try', number, ...tried });
}

function read(state: StoreSelectorState): Step {
  const number = state.count + 1;
  return step({ ...state, count: number, pendingRead: number, places: undefined }, { do: 'read', number });
}

/** Records the failure again at each change while it lasts. */
const withFailureEvent = (next: Step, isFailure = isConnectionPoor(next.state)): Step =>
  next.state.isOpen && isFailure ? withCommands(next, record('Online_shopping_store_selector_failure', {})) : next;

const step = (state: StoreSelectorState, ...commands: Command[]): Step => ({ state, commands });
const withCommands = ({ state, commands }: Step, ...more: Command[]): Step => ({
  state,
  commands: [...commands, ...more],
});
const search = (getSubscribedStores: boolean): Command => ({ do: 'searchStores', getSubscribedStores });
const record = (event: string, choice: Choice): Command => ({ do: 'record', event, choice });
const closeCommands = ({ isOpen }: StoreSelectorState, { closesAfterChoice }: StoreSelectorOptions): Command[] =>
  isOpen && closesAfterChoice ? [{ do: 'close' }] : [];
