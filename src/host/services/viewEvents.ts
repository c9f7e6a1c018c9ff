import type { appEvents } from '~/platform/appEvents';
import type { ViewEventsModule } from '~/sdk/model/hostModules';

export const createViewEventsModule = (events: typeof appEvents): ViewEventsModule => ({
  getOnNavigateInSubscription: (_, callback) => events.subscribe('OnNavigateIn', () => callback()),
  getOnNavigateOutSubscription: (_, callback) => events.subscribe('OnNavigateOut', () => callback()),
});
