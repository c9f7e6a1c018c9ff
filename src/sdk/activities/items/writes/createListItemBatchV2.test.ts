import { expect, test } from 'vitest';
import { add } from '../../../../../dev/simulation/changes';
import { createTestPhone } from '../../../../../dev/testing/testPhone';

test('records an event for every item of a batch, including rejected ones', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  await phone.do(add('Eggs', ' ', 'Salt'));
  const events = phone.requests.filter(({ path }) => path.endsWith('logevents')).map(({ body }) => Object(body));
  expect(events).toMatchObject([
    { eventName: 'Add_item_success', item: { value: 'Eggs' } },
    { eventName: 'Add_item_success', item: { value: 'Salt' } },
    { eventName: 'Add_item_failure', item: { value: ' ' } },
  ]);
  // Sinks drop events with an id that they already have.
  expect(new Set(events.map(({ metricUUID }) => metricUUID)).size).toBe(3);
});
