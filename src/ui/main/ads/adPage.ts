/** What the page of an advertisement is made of, and what it says. */
import { parseJson, stringOr } from '~/sdk/model/reading';
import { isRecord } from '~/sdk/model/typeGuards';

export const getWrappedHtml = (markup: string): string =>
  `<!DOCTYPE html><html><head><meta name="viewport" content="width=device-width, initial-scale=1.0"></head>` +
  `<body style="margin:0;padding:0">${markup}</body></html>`;

/** Advertisements speak to their own page. This hands on what they say, to the app or to the page around the frame. */
export const MESSAGE_RELAY_SCRIPT = `addEventListener('message', ({ data }) => {
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(data);
  else parent.postMessage(data, '*');
}); true;`;

export type AdMessage = {
  /** The advertised product, for the list. */
  readonly product?: { readonly csin: string; readonly keyword: string };
  readonly hideComponent: boolean;
};

/** Anything may come: what is no instruction says nothing. */
export function readAdMessage(text: string): AdMessage {
  const message = parseJson(text);
  if (!isRecord(message)) return { hideComponent: false };
  const [csin, keyword] = [stringOr(message.csin, ''), stringOr(message.keyword, '')];
  return { ...(csin && keyword && { product: { csin, keyword } }), hideComponent: message.hideComponent === true };
}

/** On phones the page may have led elsewhere: who speaks from there is not the advertisement. */
export const isFromSite = (address: string, site: string): boolean => originOf(address) === originOf(site);

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();
