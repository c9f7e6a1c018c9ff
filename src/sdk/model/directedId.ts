/** Whether the id names a customer. Hosts return another string, or none, while they don't know who is signed in. */
export const isValidDirectedId = (directedId: string | null | undefined): directedId is string =>
  directedId?.startsWith('crvn1.account') ?? false;

/** Whether both ids are valid and differ. An invalid id doesn't prove that another customer is signed in. */
export const areDifferentCustomers = (one: string | undefined, other: string | undefined): boolean =>
  isValidDirectedId(one) && isValidDirectedId(other) && one !== other;
