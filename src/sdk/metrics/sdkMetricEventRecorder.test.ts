/*
 * Runs recorders against a simulated device whose `fetch` is replaced, and checks which sinks got
 * a request and what the bodies held. The tests build a device with `createDevice`, start a
 * recorder through `tools.metrics`, finish it, and then read the parsed requests from `reported`,
 * or the operational counters from `counters`. The clock is faked, so start times and delays can
 * be compared exactly. Awaiting the recorder before reading matters, because the requests are sent
 * one after the other while its promise is pending.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ann } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import type { IFullList } from '../model/lists';
import { MetadataType } from '../model/metadata';
import { createTempNewListItem } from '../model/temporaryRecords';
import { PUBLISH_SINK_CONFIG } from './metricsConstants';

const { OSTREL_ONLY, QUARN_ONLY, BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

/** A device whose sinks respond with these statuses. */
function createDevice({ ostrel = 200, quarn = 200 } = {}) {
  // `fetch` reads this object at each request, so a test can let a sink recover after the device
  // is built.
  const statuses = { ostrel, quarn };
  const device = createSdkDevice({
    // A URL that doesn't end in `publishamplitude` gets the Quarn status. The body "OK" is the
    // text that the retry test finds in the rejection.
    fetch: async (url) =>
      new Response('OK', { status: url.endsWith('publishamplitude') ? statuses.ostrel : statuses.quarn }),
  });
  // Computed anew at each call, so it includes requests sent since the last one. The last path
  // segment serves as the name of the sink.
  const reported = () => device.sent.map(({ url, body }) => [url.split('/').at(-1), JSON.parse(body ?? '')] as const);
  return Object.assign(device, { statuses, reported });
}

// The order in the third case counts: `publishBI` waits for Ostrel before it calls Quarn.
test.each([
  [OSTREL_ONLY, ['publishamplitude']],
  [QUARN_ONLY, ['logevents']],
  [BOTH_QUARN_OSTREL, ['publishamplitude', 'logevents']],
])('publishes an event with sink setting %d to %j', async (sinks, expected) => {
  const { tools, reported } = createDevice();
  await tools.metrics.start('Add_item', sinks).recordSuccess();
  expect(reported().map(([sink]) => sink)).toEqual(expected);
});

test('sends an event only once to a sink that has accepted it', async () => {
  const { tools, statuses, reported } = createDevice({ ostrel: 500 });
  const recorder = tools.metrics.start('Add_item', BOTH_QUARN_OSTREL);
  // The Ostrel failure is held back until Quarn has been tried, and only then rejects the promise.
  await expect(recorder.recordSuccess()).rejects.toThrow('OK');
  expect(reported().at(-1)).toMatchObject(['logevents', { useCase: 'impact_analysis_ostrel_blocker' }]);
  statuses.ostrel = 200;
  // Calls `publishBI` rather than `recordSuccess`, which would also count the operational metric
  // again. Quarn is already marked as done, so only Ostrel gets a third request.
  await recorder.publishBI();
  expect(reported().map(([sink]) => sink)).toEqual(['publishamplitude', 'logevents', 'publishamplitude']);
});

// The first two failures have their own suffix. Others, such as `InputFailure`, fall back to the
// general one.
test.each([
  ['NetworkFailure', 'Add_item.NetworkFailure'],
  ['AuthenticationFailure', 'Add_item.AuthenticationFailure'],
  ['InputFailure', 'Add_item_failure'],
])('publishes the failure %s as %s', async (failure, eventName) => {
  const { tools, reported } = createDevice();
  const recorder = tools.metrics.start('Add_item', BOTH_QUARN_OSTREL);
  // The recorder started at 1,000,000, so the delay is 1,000,250 - 1,000,000 = 250 ms.
  vi.setSystemTime(1_000_250);
  await recorder.recordFailure(failure);
  const [ostrel, quarn] = reported().map(([, record]) => record);
  expect(ostrel).toMatchObject({ event_type: 'Add_item', event_properties: { eventName, error: failure, delay: 250 } });
  expect(quarn).toMatchObject({ eventName, failureEventReason: failure, delay: 250, eventStartTime: 1_000_000 });
});

test("an item event has data of list, deal and session, and the caller's free fields take precedence", async () => {
  const { tools, reported } = createDevice();
  await tools.sessionData.addData({
    directedId: ann.directedId,
    sessionId: 's1',
    sessionStartTime: 5,
    screenWidth: 390,
  });
  const deal = { type: MetadataType.DEAL_METADATA, createTime: 0, createClientIdentity: '', saleItemId: 'd1' } as const;
  const temporary = { ...createTempNewListItem(tools, 'Milk', ANNS_LIST), listItemMetadata: [deal] };
  const listInfo = {
    listId: ANNS_LIST,
    listOfListIds: [],
    listName: 'Week',
    defaultList: true,
    listType: 'SHOPPING_LIST',
    archivedList: false,
    customerId: 'A1',
    version: 1,
  };
  // Two items, one of them completed: `numListItems` is 2 and `numIncompleteListItems` is 1.
  const list: IFullList = { listInfo, listItems: [temporary, { ...temporary, completed: true }], listMetadata: [] };
  const state = { list: { allLists: new Map([[ANNS_LIST, list]]), currentListId: ANNS_LIST } };

  const recorder = tools.metrics.start('Add_item', BOTH_QUARN_OSTREL);
  recorder
    .addItemProperties(temporary, state)
    .updateItemWithBackendResponse({ ...temporary, id: 'i1' })
    .addClickEventType('Button')
    .addRawData({ clickEventType: 'Voice' })
    .handleCustomBIMetrics({ getBIMetricData: () => ({ pageName: 'List' }) });
  await recorder.recordSuccess();

  const [ostrel, quarn] = reported().map(([, record]) => record);
  const both = { listId: ANNS_LIST, isDefaultList: true, numListItems: 2, clickEventType: 'Voice', itemSaleId: 'd1' };
  expect(quarn).toMatchObject({
    ...both,
    directedUserId: ann.directedId,
    item: { id: 'i1', value: 'Milk' },
    pageName: 'List',
    sessionId: 's1',
  });
  // `insert_id` equals Quarn's `metricUUID`, as both come from the recorder's `metricId`.
  // `session_id` is the session's start time, not the id "s1".
  expect(ostrel).toMatchObject({
    user_id: ann.directedId,
    device_id: 'install-1',
    session_id: 5,
    insert_id: quarn.metricUUID,
  });
  expect(ostrel.event_properties).toMatchObject({
    ...both,
    numIncompleteListItems: 1,
    itemId: 'i1',
    isCompleted: false,
    screenWidth: 390,
  });
  expect(JSON.stringify([ostrel, quarn])).not.toContain(ann.accessToken);
  expect(temporary.id).toMatch(/^offline/);
});

test('operational metrics are named after step, API version and outcome', async () => {
  const { tools, counters } = createDevice();
  const recorder = tools.metrics.start('Add_item', BOTH_QUARN_OSTREL);
  recorder.useV2KovaMetricPrefix();
  recorder.recordOptimisticSuccess();
  // Skips the sinks, so only counters change. `recordDone` also ends the optimistic state, which
  // is why this count has the plain V2 prefix.
  await recorder.recordFailure('NetworkFailure', true, false);
  expect(counters).toEqual({
    LIST_SDK_OPTIMISTIC_V2_Add_item: 1,
    'LIST_SDK_V2_Add_item.Failure.NetworkFailure': 1,
  });
});
