import { expect, test } from 'vitest';
import type { QueuedMetric } from '~/state/metric';
import { createILogEventRequest, createIOstrelRequest } from './sinkRecords';

const anEvent = (fields: Partial<QueuedMetric> = {}): QueuedMetric => ({
  metricId: 'm1',
  eventId: 7,
  eventName: 'Add_item',
  suffix: '_success',
  startTime: 1_000,
  delay: 250,
  isSuccess: true,
  bundleVersion: '1.4.0',
  metricData: { directedId: 'crvn1.account.ANN', isOnline: true, eventInfo: { delay: 9, flavor: 'oat' } },
  isPublishDone: false,
  isPublishOstrelDone: false,
  numOfRetry: 0,
  ...fields,
});

/** The columns that the analytics expect. */
const QUARN_COLUMNS =
  'directedUserId eventName eventVersion eventStartTime delay isOnline ingressUri clickEventType failureEventReason ' +
  'listId listName listType listViewType isHousehold isDefaultList numListItems numLists numCompletedListItems ' +
  'completedItemsAction item itemCategory itemOriginalCategory batchId sessionId isSquashed isOutboundChange ' +
  'shareListMethod metricUUID placeId isGeofenceFeatureEnabled geofenceFeedbackType isLocationEnabled ' +
  'isNotificationPermissionEnabled providerPlaceId providerPlaceType useCase numberOfPlaces numberOfSubscribedPlaces ' +
  'actorId actorIdType ownerCustomerId';
const OSTREL_COLUMNS =
  'user_id device_id event_type time event_properties app_version os_name os_version device_model ' +
  'device_manufacturer country language insert_id event_id platform session_id';

test('fills all columns of both sinks, and sends custom fields only to Ostrel', () => {
  const quarn = createILogEventRequest(anEvent());
  expect(Object.keys(quarn).join(' ')).toBe(QUARN_COLUMNS);
  expect(quarn).toMatchObject({ directedUserId: 'crvn1.account.ANN', eventName: 'Add_item_success', delay: 250 });
  expect(quarn).not.toHaveProperty('flavor');

  const ostrel = createIOstrelRequest(anEvent(), { appId: 'install-1', zentryVersion: '4.2' });
  expect(Object.keys(ostrel).join(' ')).toBe(OSTREL_COLUMNS);
  expect(ostrel).toMatchObject({ event_type: 'Add_item', insert_id: 'm1', event_id: 7, device_id: 'install-1' });
  expect(Object.keys(ostrel.event_properties)).toHaveLength(50 + 1);
  expect(ostrel.event_properties).toMatchObject({ eventName: 'Add_item_success', delay: 9, flavor: 'oat' });
});

test.each([
  ['1.4.0', '1.4'],
  ['1.4.0.abs', '1.4'],
  ['1.4.2', '1.4.2'],
  ['', undefined],
])('bundle version "%s" is app version %s', (bundleVersion, expected) => {
  const { app_version, event_properties } = createIOstrelRequest(anEvent({ bundleVersion }), {});
  expect(app_version).toBe(expected);
  expect(event_properties.bundleVersion).toBe(bundleVersion);
});
