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
/** A partner without walk-in stores. */
const ketterby = {
  brandId: 'BRANDKETT003',
  navStoreName: 'ketterby',
  name: 'Ketterby',
  roles: ['Delivery', 'Pickup'],
};

/** The grocery brands of the marketplace. `roles` are their shopping modes. */
export const brands = [greyvale, brizo, ketterby] as const;
export type Brand = (typeof brands)[number];

export const GREYVALE = greyvale.brandId;
export const BRIZO = brizo.brandId;
export const KETTERBY = ketterby.brandId;
