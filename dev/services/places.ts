/*
 * Provides the physical stores that the mock place search works with. Each is built by `place`
 * from a brand's shared fields plus its own number, address and position. The opening hours are
 * the same for all of them, so stores differ mainly in position and capabilities. The brand ids
 * come from the marketplace, which keeps both sides in agreement.
 */
import { BRIZO, GREYVALE } from './marketplace/brands';
import type { Place } from './world';

/**
 * Times are counted in minutes.
 */
const HOUR = 60;
const DAY = 24 * HOUR;
/**
 * Gives one time for each of seven days, counted from the start of day 0: for hour 7 that is 420,
 * 1860, 3300 and so on up to 6 * 1440 + 420 = 9060.
 */
const everyDayAt = (hour: number) => Array.from({ length: 7 }, (_, day) => day * DAY + hour * HOUR);

/**
 * `idType` is kept apart from the `Place` fields because it ends up inside `sourceData`, not on
 * the place itself.
 */
type Brand = Pick<Place, 'brandId' | 'logo'> & { idType: string };

const greyvale: Brand = {
  brandId: GREYVALE,
  idType: 'GVMBusinessUnit',
  logo: { uri: 'https://media.corvane.example/stores/greyvale.png' },
};
const brizo: Brand = {
  brandId: BRIZO,
  idType: 'CLM',
  logo: { uri: 'https://media.corvane.example/stores/brizo.png' },
};

const walkIn = 'WALK_IN';
const aisles = 'NORRA_SHOP_LIST_FAST_PATH';

/**
 * Taking `idType` out first keeps it from being spread into the result with the rest of the brand.
 * The default capabilities apply only if the argument is left out: an explicit empty array stays
 * empty, which is how the depot offers nothing.
 */
function place(
  { idType, ...brand }: Brand,
  number: string,
  [name, streetAddress, city, postalCode]: readonly [string, string, string, string],
  [latitude, longitude]: readonly [number, number],
  capabilities = [walkIn, aisles],
): Place {
  // The number appears twice, as '10101' in `sourceData` and as 'place-10101' in the id that
  // requests use, so it must be unique across brands.
  return {
    id: `place-${number}`,
    name,
    ...brand,
    address: { streetAddress, city, stateCode: 'WI', postalCode, countryCode: 'US' },
    geolocation: { latitude, longitude },
    openingHours: everyDayAt(7),
    closingHours: everyDayAt(22),
    capabilities,
    sourceData: { id: number, idType, source: 'CorvaneLocalMarkets' },
  };
}

/** The Capitol in Madison, among the stores: the customer's position in presets and tests. */
export const capitol = { latitude: 43.0747, longitude: -89.3841 };

/** Stores around Madison, Wisconsin. The chain has more of them than the ten that a customer may save. */
export const places: readonly Place[] = [
  place(greyvale, '10101', ['Harborside', '210 Front Street', 'Madison', '53703'], [43.0718, -89.3772]),
  place(greyvale, '10102', ['Orchard Hill', '48 Linden Avenue', 'Madison', '53704'], [43.0868, -89.3644]),
  place(greyvale, '10103', ['Lakeview', '1600 Shore Road', 'Middleton', '53562'], [43.0972, -89.4989]),
  place(greyvale, '10104', ['Old Station', '5 Railway Square', 'Monona', '53716'], [43.0566, -89.2436]),
  place(greyvale, '10105', ['Millbrook', '77 Weaver Lane', 'Verona', '53593'], [43.0075, -89.5156]),
  place(greyvale, '10106', ['Fairgrounds', '901 Olin Drive', 'Madison', '53715'], [43.0433, -89.3917]),
  place(greyvale, '10107', ['University Row', '3300 Campus Way', 'Madison', '53705'], [43.0714, -89.4354]),
  place(greyvale, '10108', ['Sunny Prairie', '12 Market Street', 'Sun Prairie', '53590'], [43.19, -89.2516]),
  place(
    { ...greyvale, logo: undefined },
    '10109',
    ['Mineral Springs', '640 Raymond Road', 'Madison', '53711'],
    [43.0182, -89.4491],
  ),
  place(greyvale, '10110', ['Cottage Lane', '8 Grove Road', 'Cottage Grove', '53527'], [43.0287, -89.2109]),
  place(greyvale, '10111', ['Stone Bridge', '150 Mill Street', 'Oregon', '53575'], [42.875, -89.3841]),
  place(greyvale, '10112', ['Windmill Park', '27 Main Street', 'DeForest', '53532'], [43.2472, -89.4257]),
  place(brizo, '20101', ['State Street', '415 State Street', 'Madison', '53703'], [43.0812, -89.3995]),
  // Without aisles.
  place(brizo, '20102', ['Cottage Grove Road', '4100 Dell Road', 'Madison', '53716'], [43.0704, -89.317], [walkIn]),
  // A depot for deliveries, closed to customers.
  place(brizo, '20103', ['Depot North', '2 Packers Avenue', 'Madison', '53704'], [43.1273, -89.3425], []),
];
