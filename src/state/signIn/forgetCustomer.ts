/**
 * Dispatched when another customer signs in on this device. Each slice removes the former customer's data and keeps
 * what belongs to the device, such as the sort order. Don't use `RESET_STORE` for that: it is also dispatched for a
 * customer who returns after a week.
 */
export const FORGET_CUSTOMER = 'FORGET_CUSTOMER';
export const forgetCustomer = () => ({ type: FORGET_CUSTOMER }) as const;
