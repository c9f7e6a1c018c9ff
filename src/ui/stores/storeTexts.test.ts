/*
 * Checks the texts shown for a store, with the weekday passed in so that the result doesn't depend
 * on the current date.
 */
import { expect, test } from 'vitest';
import type { IStore } from '~/sdk/model/stores';
import { cityLine, distanceText, todaysHours } from './storeTexts';

test.each([
  [1.26, '1.3 mi'],
  [0.95, '1 mi'],
  [0, '0 mi'],
])('formats a distance of %d miles', (distance, text) => {
  expect(distanceText({ distance, unitOfMeasurement: 'MI' })).toBe(text);
});

test.each([
  ['53703-1234', 'Madison, WI 53703'],
  ['537031234', 'Madison, WI 537031234'],
])('formats the city with postal code %s', (postalCode, text) => {
  expect(cityLine({ streetAddress: '', city: 'Madison', stateCode: 'WI', postalCode, countryCode: 'US' })).toBe(text);
});

test("finds today's hours in an unsorted week", () => {
  // Sorted, the openings are 450, 1890 and 3330. Monday's is 1890 - 1440 = 450, or 07:30. Tuesday
  // has no closing time, so its text is empty.
  const openingHours = [1890, 450, 3330];
  const closingHours = [1320, 2760];
  const store = { openingHours, closingHours } as unknown as IStore;
  expect([0, 1, 2].map((day) => todaysHours(store, day))).toEqual(['07:30 to 22:00', '07:30 to 22:00', '']);
});
