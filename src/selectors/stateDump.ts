import type { AbstractActivity } from '~/sdk/activities/activity';
import { activityClasses } from '~/sdk/activities/registerActivities';
import type { SdkTools } from '~/sdk/config/tools';
import { messageOf } from '~/sdk/http/requestError';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID, type TooltipInfoState } from '~/state/tooltipInfo';

const GET_JSON_STORE_STATE_FAILURE = 'GET_JSON_STORE_STATE_FAILURE';
const DUMP_DATA_TYPE = 'Map';

/** Returns the whole state as JSON, for debugging. If that fails, returns the error message instead. */
export function getJSONStoreState(getState: () => IAppState, kova: SdkTools['kova']): string {
  try {
    const state = getState();
    const shown = {
      ...state,
      // Handles can't be serialized.
      subscriptions: {},
      // Credentials must not reach a log.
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
 * Removes share ids, also from the launch URL: with one, anyone can read or join the list. Checks the length first,
 * because a state has tens of thousands of keys.
 */
const isShareId = (name: string) => (name.length === 7 || name.length === 8) && /^share(id|url)$/i.test(name);

/** Includes only the stored fields: activities also refer to services and host modules. */
function describeActivity(activity: AbstractActivity) {
  const { className } = activity;
  const fields = isStoredClass(className) ? activityClasses[className].getFields() : [];
  const data = Object.fromEntries(fields.map(([name]) => [name, Reflect.get(activity, name)]));
  return { className, listId: activity.getListId(), ...data };
}

const isStoredClass = (name: string): name is keyof typeof activityClasses => Object.hasOwn(activityClasses, name);

/** Keeps one control of each kind: every row of a list has its own. */
function dropDuplicateComponents(tooltipInfo: TooltipInfoState): TooltipInfoState {
  const targets = new Set<string>(Object.values(TOOLTIP_TARGET_ID));
  const first = Object.entries(tooltipInfo.tooltipableComponents ?? {}).filter(([, { staticId }]) =>
    targets.delete(staticId),
  );
  return { ...tooltipInfo, tooltipableComponents: Object.fromEntries(first) };
}
