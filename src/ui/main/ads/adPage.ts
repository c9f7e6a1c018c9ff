/** The web page around an advertisement, and the messages that it sends. */
import { parseJson, stringOr } from '~/sdk/model/reading';
import { isRecord } from '~/sdk/model/typeGuards';

export const getWrappedHtml = (markup: string): string =>
  `<!DOCTYPE html><html><head><meta name="viewport" content="width=device-width, initial-scale=1.0"></head>` +
  `<body style="margin:0;padding:0">${markup}</body></html>`;

/** Advertisements post messages to their own page. This script forwards them to the app, or to the frame's parent. */
export const MESSAGE_RELAY_SCRIPT = `addEventListener('message', ({ data }) => {
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(data);
  else parent.postMessage(data, '*');
}); true;`;

export type AdMessage = {
  /** The product to add to the list. */
  readonly product?: { readonly csin: string; readonly keyword: string };
  readonly hideComponent: boolean;
};

/** Reads an untrusted message. Ignores everything but the two known instructions. */
export function readAdMessage(text: string): AdMessage {
  const message = parseJson(text);
  if (!isRecord(message)) return { hideComponent: false };
  const [csin, keyword] = [stringOr(message.csin, ''), stringOr(message.keyword, '')];
  return { ...(csin && keyword && { product: { csin, keyword } }), hideComponent: message.hideComponent === true };
}
