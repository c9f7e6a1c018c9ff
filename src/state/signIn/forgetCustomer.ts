/**
 * Another customer has signed in on this device. Slices that hold something of the former one empty it; what belongs to
 * the device, such as the choice of sort, stays. `RESET_STORE` is no such sign: it also comes when the same customer was
 * away for a week.
 */
export const FORGET_CUSTOMER = 'FORGET_CUSTOMER';
export const forgetCustomer = () => ({ type: FORGET_CUSTOMER }) as const;
