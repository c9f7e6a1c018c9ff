const outward = ['[A-Z]\\d{1,2}', '[A-Z][A-HJ-Y]\\d{1,2}', '[A-Z]\\d[A-Z]', '[A-Z][A-HJ-Y]\\d[A-Z]?'].join('|');

const US = /^\d{5}(-\d{4})?$/;
const rules: Readonly<Record<string, RegExp>> = {
  US,
  IN: /^[1-9]\d{5}$/,
  // Anywhere in the text: whoever types more than the code is not turned away.
  UK: new RegExp(`GIR 0AA|(${outward})\\s?\\d[A-Z]{2}`, 'i'),
};

/** Whether the text may be a postal code, by the country that the texts of the screen are for. */
export const isPostalCode = (text: string, marketplace: string): boolean => (rules[marketplace] ?? US).test(text);
