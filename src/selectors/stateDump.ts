import type { AbstractActivity } from '~/sdk/activities/engine/activity';
import { activityClasses } from '~/sdk/activities/registerActivities';
import type { SdkTools } from '~/sdk/config/tools';
import { messageOf } from '~/sdk/http/requestError';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID, type TooltipInfoState } from '~/state/tooltipInfo';

const GET_JSON_STORE_STATE_FAILURE = 'GET_JSON_STORE_STATE_FAILURE';
const DUMP_DATA_TYPE = 'Map';

/** The whole state as text, for whoever has to find out what went wrong. Where it cannot be written, why not. */
export function getJSONStoreState(getState: () => IAppState, kova: SdkTools['kova']): string {
  try {
    const state = getState();
    const shown = {
      ...state,
      // Live handles.
      subscriptions: {},
      // No credential may reach a log.
      csrf: { ...state.csrf, csrfTokens: [] },
      activityQueue: { ...state.activityQueue, queue: state.activityQueue.queue.map(describeActivity) },
      tooltipInfo: dropDuplicateComponents(state.tooltipInfo),
    };
    return JSON.stringify(shown, (name, value: unknown) => {
      if (isShareId(name)) return undefined;
      if (!(value instanceof Map)) return value;
      return { dataType: DUMP_DATA_TYPE, value: [...value].filter(([key]) => !isShareId(key)) };
    });
  } catch (error) {
    kova.start(GET_JSON_STORE_STATE_FAILURE).record();
    return messageOf(error);
  }
}

/**
 * Whoever has the id of a link can read the list, or join it. It also stands in the address that opened the screen. Of the
 * names in a state, which are tens of thousands, most are too long or too short.
 */
const isShareId = (name: string) => (name.length === 7 || name.length === 8) && /^share(id|url)$/i.test(name);

/** Activities hold the tools they work with, and with them the host's modules: only what storage keeps of them is told. */
function describeActivity(activity: AbstractActivity) {
  const { className } = activity;
  const fields = isStoredClass(className) ? activityClasses[className].getFields() : [];
  const data = Object.fromEntries(fields.map(([name]) => [name, Reflect.get(activity, name)]));
  return { className, listId: activity.getListId(), ...data };
}

const isStoredClass = (name: string): name is keyof typeof activityClasses => Object.hasOwn(activityClasses, name);

/** Each row of a list has its own tooltip component: one for each kind of control tells enough. */
function dropDuplicateComponents(tooltipInfo: TooltipInfoState): TooltipInfoState {
  const targets = new Set<string>(Object.values(TOOLTIP_TARGET_ID));
  const first = Object.entries(tooltipInfo.tooltipableComponents ?? {}).filter(([, { staticId }]) =>
    targets.delete(staticId),
  );
  return { ...tooltipInfo, tooltipableComponents: Object.fromEntries(first) };
}
