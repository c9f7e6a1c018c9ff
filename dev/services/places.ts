import type { Place } from './world';

const HOUR = 60;
const DAY = 24 * HOUR;
const everyDayAt = (hour: number) => Array.from({ length: 7 }, (_, day) => day * DAY + hour * HOUR);

type Brand = Pick<Place, 'brandId' | 'capabilities'> & { name: string; idType: string; source: string };

const greyvale: Brand = {
  name: 'Greyvale',
  brandId: 'BRANDGVM000000000001',
  capabilities: ['WALK_IN', 'NORRA_SHOP_LIST_FAST_PATH'],
  idType: 'GVMBusinessUnit',
  source: 'CorvaneLocalMarkets',
};
const brizo: Brand = {
  name: 'Corvane Brizo',
  brandId: 'BRANDBRIZO000002',
  capabilities: ['WALK_IN'],
  idType: 'CLM',
  source: 'CorvaneLocalMarkets',
};

function place(
  { name, idType, source, ...brand }: Brand,
  number: string,
  streetAddress: string,
  postalCode: string,
  [latitude, longitude]: readonly [number, number],
): Place {
  return {
    id: `place-${number}`,
    name: `${name} ${streetAddress.replace(/^\d+ /, '')}`,
    ...brand,
    address: { streetAddress, city: 'Seattle', stateCode: 'WA', postalCode, countryCode: 'US' },
    geolocation: { latitude, longitude },
    openingHours: everyDayAt(7),
    closingHours: everyDayAt(22),
    sourceData: { id: number, idType, source },
  };
}

export const places: readonly Place[] = [
  place(greyvale, '10101', '210 Harbor Street', '98101', [47.6097, -122.3331]),
  place(greyvale, '10102', '48 Orchard Avenue', '98109', [47.6304, -122.3464]),
  place(greyvale, '10103', '1600 Lake Road', '98004', [47.6156, -122.2048]),
  place(brizo, '20101', '77 Mill Lane', '98103', [47.6733, -122.3426]),
];
