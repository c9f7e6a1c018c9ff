/** The grocery brands of the marketplace, with the ways in which one can shop there. */
const greyvale = {
  brandId: 'BRANDGVM000000000001',
  navStoreName: 'greyvale',
  name: 'Greyvale Market',
  roles: ['InStore', 'Delivery', 'Pickup'],
};
const brizo = {
  brandId: 'BRANDBRIZO000002',
  navStoreName: 'brizo',
  name: 'Corvane Brizo',
  roles: ['InStore', 'Delivery', 'Pickup'],
};
/** A partner without stores of its own. */
const ketterby = {
  brandId: 'BRANDKETT003',
  navStoreName: 'ketterby',
  name: 'Ketterby',
  roles: ['Delivery', 'Pickup'],
};

export const brands = [greyvale, brizo, ketterby] as const;
export type Brand = (typeof brands)[number];

export const GREYVALE = greyvale.brandId;
export const BRIZO = brizo.brandId;
export const KETTERBY = ketterby.brandId;
