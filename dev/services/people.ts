/** The people who use the stand-in services. The stand-in host signs them in with these values. */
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
/** A second customer, with a device of their own. */
export const sam = person('Sam', 'Okafor');

export const people = [ann, sam] as const;

/** They share lists with the two, and have no device here. */
export const mia = person('Mia', 'Lindholm');
export const noah = person('Noah', 'Brandt');
export const friends = [mia, noah] as const;
