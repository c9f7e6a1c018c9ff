const outward = ['[A-Z]\\d{1,2}', '[A-Z][A-HJ-Y]\\d{1,2}', '[A-Z]\\d[A-Z]', '[A-Z][A-HJ-Y]\\d[A-Z]?'].join('|');

const US = /^\d{5}(-\d{4})?$/;
const rules: Readonly<Record<string, RegExp>> = {
  US,
  IN: /^[1-9]\d{5}$/,
  // Matches anywhere, so that a code with more text around it is accepted.
  UK: new RegExp(`GIR 0AA|(${outward})\\s?\\d[A-Z]{2}`, 'i'),
};

/** Whether the text can be a postal code of the marketplace. Unknown marketplaces use the US format. */
export const isPostalCode = (text: string, marketplace: string): boolean => (rules[marketplace] ?? US).test(text);
