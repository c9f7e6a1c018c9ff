/**
 * The loop around the rules of a store selector: it takes one event at a time, carries out what follows in its order, and
 * reports what has changed around it. It outlives its sheet: a choice goes on when the sheet is put away.
 */
import type { AppStore, AppThunk } from '~/actions/thunk';
import type { Unsubscribe } from '~/platform/interfaces';
import type { IOrbelData } from '~/state/shopping/orbelData';
import {
  type Attempt,
  type AttemptResult,
  type Command,
  createStoreSelectorState,
  type StoreSelectorContext,
  type StoreSelectorEvent,
  type StoreSelectorOptions,
  type StoreSelectorState,
  stepStoreSelector,
} from '~/state/shopping/storeSelector/selector';
import type { IAppState } from '~/state/state';

/** Commands of a kind may share a record. */
type CommandOf<Do extends Command['do'], C = Command> = C extends { readonly do: infer Dos }
  ? Do extends Dos
    ? C
    : never
  : never;
/** What is carried out at once. */
type DirectCommand = Exclude<Command['do'], 'read' | 'try' | 'close'>;

/** Where the app's selector differs from that of a shopping tab. */
export type SelectorAdapter = {
  /** The same record until something of it changes. */
  context(state: IAppState): StoreSelectorContext;
  options(state: IAppState): StoreSelectorOptions;
  /** The places of the brands. Fails, or returns nothing, when they can't be had. */
  read(): AppThunk<Promise<IOrbelData | undefined>>;
  attempt(attempt: Attempt): AppThunk<Promise<AttemptResult>>;
  readonly handlers: {
    readonly [Do in DirectCommand]: (command: CommandOf<Do>, places: IOrbelData | undefined) => AppThunk;
  };
};

export type StoreSelector = {
  getState(): StoreSelectorState;
  getOptions(): StoreSelectorOptions;
  subscribe(listener: () => void): Unsubscribe;
  send(event: StoreSelectorEvent): void;
  /**
   * For what chooses by itself: what is returned tells whether the customer has left all as it was since then. A choice
   * that was under way already may have been made.
   */
  trackChoice(): () => boolean;
  /** The sheet shows the selector, and lends it the way to close. Call what is returned when the sheet is gone. */
  open(close: () => void): () => void;
};

export function createStoreSelector(store: AppStore, adapter: SelectorAdapter): StoreSelector {
  const events: StoreSelectorEvent[] = [];
  const listeners = new Set<() => void>();
  const getCustomer = () => store.getState().auth.lastValidDirectedId;
  let state = createStoreSelectorState(adapter.context(store.getState()));
  let customer = getCustomer();
  let isHandling = false;
  let closeSheet: (() => void) | undefined;

  function send(event: StoreSelectorEvent): void {
    events.push(event);
    if (isHandling) return;
    isHandling = true;
    try {
      for (let next = events.shift(); next; next = events.shift()) {
        handle(next);
        handleExternalChanges();
      }
    } finally {
      isHandling = false;
    }
    for (const listener of [...listeners]) listener();
  }

  function handle(event: StoreSelectorEvent): void {
    const step = stepStoreSelector(state, event, adapter.options(store.getState()));
    state = step.state;
    for (const command of step.commands) execute(command);
  }

  /** What an event has brought about counts before the next one is taken. */
  function handleExternalChanges(): void {
    for (let externalEvent = findExternalEvent(); externalEvent; externalEvent = findExternalEvent())
      handle(externalEvent);
  }

  function findExternalEvent(): StoreSelectorEvent | undefined {
    const context = adapter.context(store.getState());
    if (context !== state.context) return { type: 'context', context };
    const before = customer;
    customer = getCustomer();
    // Before the first customer there was nobody to forget.
    return customer === before || before === '' ? undefined : { type: 'customerChanged' };
  }

  function execute(command: Command): void {
    switch (command.do) {
      case 'read': {
        const { number } = command;
        const outcome = (places?: IOrbelData) => send({ type: 'read', number, places });
        store.dispatch(adapter.read()).then(outcome, () => outcome());
        return;
      }
      case 'try': {
        const { number } = command;
        const settle = (outcome: AttemptResult) => send({ type: 'tried', number, outcome });
        store.dispatch(adapter.attempt(command)).then(settle, () => settle('failed'));
        return;
      }
      case 'close':
        closeSheet?.();
        return;
      default:
        // The compiler can't see that the name picks the fitting deed.
        store.dispatch(
          (adapter.handlers[command.do] as (given: Command, places?: IOrbelData) => AppThunk)(command, state.places),
        );
    }
  }

  store.subscribe(() => {
    if (isHandling) return;
    const externalEvent = findExternalEvent();
    if (externalEvent) send(externalEvent);
  });

  return {
    getState: () => state,
    getOptions: () => adapter.options(store.getState()),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    send,
    trackChoice() {
      const { lastChoiceNumber, pendingAttempts } = state;
      return () => state.lastChoiceNumber === lastChoiceNumber && state.pendingAttempts === pendingAttempts;
    },
    open(close) {
      closeSheet = close;
      send({ type: 'opened' });
      return () => {
        closeSheet = undefined;
        send({ type: 'closed' });
      };
    },
  };
}
