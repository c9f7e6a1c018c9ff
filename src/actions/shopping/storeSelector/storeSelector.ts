/**
 * Runs the rules of a store selector: takes one event at a time, executes the resulting commands in order, and reports
 * changes in the state store as events. Outlives its sheet, so that a pending choice continues after the sheet has
 * closed.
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

/** Unlike `Extract`, also finds members of the union that stand for several commands. */
type CommandOf<Do extends Command['do'], C = Command> = C extends { readonly do: infer Dos }
  ? Do extends Dos
    ? C
    : never
  : never;
/** Commands executed by the adapter's handlers. */
type DirectCommand = Exclude<Command['do'], 'read' | 'try' | 'close'>;

/** Where the app's selector differs from that of a shopping tab. */
export type SelectorAdapter = {
  /** Must return the same object until one of its fields changes. */
  context(state: IAppState): StoreSelectorContext;
  options(state: IAppState): StoreSelectorOptions;
  /** The brands' addresses and pickup stores. Rejects or resolves to `undefined` if they are unavailable. */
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
   * For automatic choices, which must not replace the customer's. The returned function says whether the customer has
   * chosen nothing since this call. An attempt that was already pending counts, too, once it settles.
   */
  trackChoice(): () => boolean;
  /** Call when the sheet opens, with the function that closes it. Call the returned function when it has closed. */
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

  /** Handles the changes that an event has caused in the state store before the next event is taken. */
  function handleExternalChanges(): void {
    for (let externalEvent = findExternalEvent(); externalEvent; externalEvent = findExternalEvent())
      handle(externalEvent);
  }

  function findExternalEvent(): StoreSelectorEvent | undefined {
    const context = adapter.context(store.getState());
    if (context !== state.context) return { type: 'context', context };
    const previous = customer;
    customer = getCustomer();
    // The first sign-in has no previous customer to forget.
    return customer === previous || previous === '' ? undefined : { type: 'customerChanged' };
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
        // The compiler can't see that `command.do` selects the matching handler.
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
