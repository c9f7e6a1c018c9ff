/** Adds a suffix for the kind of launch link to the names of start-up and first-render events. */
import { featureStore } from '~/core/features/current';
import { ingressInfoSelector } from '~/state/appState';
import { type AppParams, extractParams, transformQueryObjectToAppParams } from '~/state/deeplinks/appParams';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';

/**
 * Compared exactly with the link's `action`. Such a link must also pass `addsItems`, but unlike a
 * recipe scan it needs no `placeId`.
 */
export const CTA_ACTION_TYPE = { ADD_LIST_ITEM: 'addListItem' } as const;
/**
 * Counts as a QR code only together with a `placeId` and its feature. Otherwise the later rows are
 * tried: with a `placeId` the link can still count as geofencing, but never as "add to list",
 * which requires the other action.
 */
export const SCAN_CODE_ACTION_TYPE = { ADD_LIST_ITEM_FROM_RECIPE: 'addListItemFromRecipe' } as const;

/** Whether the link contains everything needed to add items. */
export const addsItems = ({ itemValues, itemTypes, source }: AppParams) => Boolean(itemValues && itemTypes && source);

/** The first match applies. */
const suffixes: readonly (readonly [suffix: string, matches: (link: AppParams, state: IAppState) => boolean])[] = [
  [EVENT.CUSTOM_LIST_DEEP_LINK_EVENT_SUFFIX, (link) => Boolean(link.listId)],
  [
    EVENT.QR_CODE_DEEP_LINK_EVENT_SUFFIX,
    (link, state) =>
      link.action === SCAN_CODE_ACTION_TYPE.ADD_LIST_ITEM_FROM_RECIPE &&
      addsItems(link) &&
      Boolean(link.placeId) &&
      featureStore().isAddToListScanFromRecipeEnabled(state),
  ],
  [
    EVENT.GEO_FENCING_DEEP_LINK_EVENT_SUFFIX,
    (link, state) => Boolean(link.placeId) && featureStore().isGeofenceLinkToInstoreLaunchEnabledSelector(state),
  ],
  [
    EVENT.SHARE_LIST_DEEP_LINK_EVENT_SUFFIX,
    (link, state) => Boolean(link.shareId) && featureStore().isSharedListDeeplinkEnabledSelector(state),
  ],
  [
    EVENT.ADD_TO_LIST_DEEP_LINK_EVENT_SUFFIX,
    (link, state) =>
      link.action === CTA_ACTION_TYPE.ADD_LIST_ITEM && addsItems(link) && featureStore().isAddToListCTAEnabled(state),
  ],
];

/**
 * `find` stops at the first matching row, so reordering `suffixes` changes event names:
 * `listId=L1&placeId=P1` gives `_custom_list`, not `_geo_fencing`. Without a match the name stays
 * as it is.
 */
const withSuffix = (state: IAppState, eventName: string, link: AppParams): string =>
  eventName + (suffixes.find(([, matches]) => matches(link, state))?.[0] ?? '');

/** Uses the launch URL in the state. */
export const getEventNameForDeepLinkIngress = (state: IAppState, eventName: string): string =>
  withSuffix(state, eventName, transformQueryObjectToAppParams(ingressInfoSelector(state).query));

/**
 * For callers that have the URL at hand, so the launch data in the state is not consulted. The
 * state still matters, because the feature switches are evaluated against it.
 */
export const getEventNameForDeepLinkIngressWithIngressUrl = (
  state: IAppState,
  eventName: string,
  url: string | null | undefined,
): string => withSuffix(state, eventName, extractParams(url));
