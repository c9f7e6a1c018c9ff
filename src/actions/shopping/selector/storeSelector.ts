/**
 * The loop around the rules of a store selector: it takes one event at a time, carries out what follows in its order, and
 * reports what has changed around it. It outlives its sheet: a choice goes on when the sheet is put away.
 */
import type { AppStore, AppThunk } from '~/actions/thunk';
import type { Unsubscribe } from '~/platform/ports';
import type { IOrbelData } from '~/state/shopping/orbelData';
import {
  type Answer,
  type Attempt,
  type Command,
  createSelectorState,
  type SelectorEvent,
  type SelectorOptions,
  type SelectorState,
  type Surroundings,
  selectorStep,
} from '~/state/shopping/selector/selector';
import type { IAppState } from '~/state/state';

/** Commands of a kind may share a record. */
type CommandOf<Do extends Command['do'], C = Command> = C extends { readonly do: infer Dos }
  ? Do extends Dos
    ? C
    : never
  : never;
/** What is carried out at once. */
type Deed = Exclude<Command['do'], 'read' | 'try' | 'close'>;

/** Where the app's selector differs from that of a shopping tab. */
export type SelectorSide = {
  /** The same record until something of it changes. */
  surroundings(state: IAppState): Surroundings;
  options(state: IAppState): SelectorOptions;
  /** The places of the brands. Fails, or returns nothing, when they can't be had. */
  read(): AppThunk<Promise<IOrbelData | undefined>>;
  attempt(attempt: Attempt): AppThunk<Promise<Answer>>;
  readonly deeds: { readonly [Do in Deed]: (command: CommandOf<Do>, places: IOrbelData | undefined) => AppThunk };
};

export type StoreSelector = {
  getState(): SelectorState;
  getOptions(): SelectorOptions;
  subscribe(listener: () => void): Unsubscribe;
  send(event: SelectorEvent): void;
  /**
   * For what chooses by itself: what is returned tells whether the customer has left all as it was since then. A choice
   * that was under way already may have been made.
   */
  noteChoice(): () => boolean;
  /** The sheet shows the selector, and lends it the way to close. Call what is returned when the sheet is gone. */
  open(close: () => void): () => void;
};

export function createStoreSelector(store: AppStore, side: SelectorSide): StoreSelector {
  const events: SelectorEvent[] = [];
  const listeners = new Set<() => void>();
  const getCustomer = () => store.getState().auth.lastValidDirectedId;
  let state = createSelectorState(side.surroundings(store.getState()));
  let customer = getCustomer();
  let isTaking = false;
  let closeSheet: (() => void) | undefined;

  function send(event: SelectorEvent): void {
    events.push(event);
    if (isTaking) return;
    isTaking = true;
    try {
      for (let next = events.shift(); next; next = events.shift()) {
        take(next);
        lookAround();
      }
    } finally {
      isTaking = false;
    }
    for (const listener of [...listeners]) listener();
  }

  function take(event: SelectorEvent): void {
    const step = selectorStep(state, event, side.options(store.getState()));
    state = step.state;
    for (const command of step.commands) carryOut(command);
  }

  /** What an event has brought about counts before the next one is taken. */
  function lookAround(): void {
    for (let news = findNews(); news; news = findNews()) take(news);
  }

  function findNews(): SelectorEvent | undefined {
    const around = side.surroundings(store.getState());
    if (around !== state.around) return { type: 'surroundings', around };
    const before = customer;
    customer = getCustomer();
    // Before the first customer there was nobody to forget.
    return customer === before || before === '' ? undefined : { type: 'customerChanged' };
  }

  function carryOut(command: Command): void {
    switch (command.do) {
      case 'read': {
        const { number } = command;
        const answer = (places?: IOrbelData) => send({ type: 'read', number, places });
        store.dispatch(side.read()).then(answer, () => answer());
        return;
      }
      case 'try': {
        const { number } = command;
        const settle = (answer: Answer) => send({ type: 'tried', number, answer });
        store.dispatch(side.attempt(command)).then(settle, () => settle('lost'));
        return;
      }
      case 'close':
        closeSheet?.();
        return;
      default:
        // The compiler can't see that the name picks the fitting deed.
        store.dispatch(
          (side.deeds[command.do] as (given: Command, places?: IOrbelData) => AppThunk)(command, state.places),
        );
    }
  }

  store.subscribe(() => {
    if (isTaking) return;
    const news = findNews();
    if (news) send(news);
  });

  return {
    getState: () => state,
    getOptions: () => side.options(store.getState()),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    send,
    noteChoice() {
      const { lastChoice, underWay } = state;
      return () => state.lastChoice === lastChoice && state.underWay === underWay;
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
