/** Hosts answer other texts, or none, while they do not know who has signed in. */
export const isValidDirectedId = (directedId: string | null | undefined): directedId is string =>
  directedId?.startsWith('crvn1.account') ?? false;

/** Whether these are two customers; somebody whom the host cannot name is no other one. */
export const areDifferentCustomers = (one: string | undefined, other: string | undefined): boolean =>
  isValidDirectedId(one) && isValidDirectedId(other) && one !== other;
