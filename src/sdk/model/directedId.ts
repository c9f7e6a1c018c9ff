/** Hosts answer other texts, or none, while they do not know who has signed in. */
export const isValidDirectedId = (directedId: string | null | undefined): directedId is string =>
  directedId?.startsWith('crvn1.account') ?? false;
