import type { PublicCall } from '../http';
import { escapeHtml, page, type ServiceResponse } from '../http';
import { brands } from '../marketplace/brands';
import { find } from '../world';

/** A minimal order page. Shows its query and the list's open items, and posts the real page's messages to the app. */
export function orderPage({ request, world }: PublicCall): ServiceResponse {
  const { brandId = '', role = '', addressId = '', listOfListIds = '' } = request.query;
  const name = brands.find((brand) => brand.brandId === brandId)?.name ?? 'Groceries';
  const items = listOfListIds
    .split(',')
    .flatMap((listId) => Object.values(find(world.lists, listId)?.items ?? {}))
    .filter(({ completed }) => !completed);
  return page(`<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(name)}</title>
<style>body { margin: 18px; font: 15px/24px system-ui; color: #373d3e }
h1 { font-size: 20px }
p { text-transform: capitalize }
ul { padding-left: 18px }
button { min-height: 44px; margin: 12px 12px 0 0; padding: 0 16px; border: 1px solid #387d88; border-radius: 6px;
  background: none; color: #387d88; font: inherit }</style></head>
<body><h1>${escapeHtml(name)}</h1><p>${escapeHtml(`${role} ${addressId}`)}</p>
<ul>${items.map((item) => `<li>${escapeHtml(item.name)}</li>`).join('')}</ul>
<button id="cart">Go to cart</button><button id="deals">See all deals</button>
<script>
// Only the screen's own web view listens. In browsers, it is a sandboxed frame without an origin.
const isHeard = window.ReactNativeWebView || origin === 'null';
for (const button of document.querySelectorAll('button')) button.hidden = !isHeard;
const say = (message) => {
  const text = encodeURIComponent(JSON.stringify(message));
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else parent.postMessage(text, '*');
};
document.getElementById('cart').onclick = () => say({ type: 'redirectToCartPage', brandId: ${toScriptLiteral(brandId)} });
document.getElementById('deals').onclick = () => say({ type: 'redirectToUrl', url: 'https://www.corvane.example/deals' });
</script></body></html>`);
}

/** Escapes `<`, so that the value can't close the script element. */
const toScriptLiteral = (value: string) => JSON.stringify(value).replaceAll('<', '\\u003c');
