/** A customer of the mock services, with the ids and the token that the mock host returns after a sign-in. */
export type Person = {
  customerId: string;
  directedId: string;
  personId: string;
  givenName: string;
  fullName: string;
  accessToken: string;
};

const person = (givenName: string, familyName: string): Person => {
  const id = givenName.toUpperCase();
  return {
    customerId: `A1${id}`,
    directedId: `crvn1.account.${id}`,
    personId: `crvn1.person.${id}`,
    givenName,
    fullName: `${givenName} ${familyName}`,
    accessToken: `token-of-${givenName.toLowerCase()}`,
  };
};

/** Signed in by default. */
export const ann = person('Ann', 'Lindqvist');
/** The other customer whom the mock host can sign in, to try sharing between two windows. */
export const sam = person('Sam', 'Okafor');

export const people = [ann, sam] as const;

/** Collaborators on Ann's lists. The mock host can't sign them in. */
export const mia = person('Mia', 'Lindholm');
export const noah = person('Noah', 'Brandt');
export const friends = [mia, noah] as const;
