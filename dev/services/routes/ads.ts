import { emptyResponse, json } from '../http';
import { readRecord, readString } from '../reading';
import type { Routes } from '../route';

/** The ad service. Always returns the same ad. */
export const adRoutes: Routes = {
  'POST loadads': ({ request }) => {
    readString(readRecord(request.body).pageRequestId, 'pageRequestId');
    return emptyResponse;
  },
  'POST getad': ({ request }) => {
    const { pageRequestId, slotName } = readRecord(request.body);
    readString(pageRequestId, 'pageRequestId');
    const isKnown = readString(slotName, 'slotName') === 'norra-shopping-list-bazro-atf';
    return json(isKnown ? { status: 'OK', creativeId: 'oat-drink-1', content: oatDrink } : { status: 'NO_AD' });
  },
};

/** Like real ads, it posts messages to its own page. The button adds the product to the list, and then hides the ad. */
const oatDrink = `<style>
.ad { display: flex; align-items: center; height: 100vh; overflow: hidden; background: #f3efe5; color: #4a3b1f; font: 13px/18px Figtree, sans-serif }
.ad svg { flex: 0 999 auto; min-width: 0; height: 100%; aspect-ratio: 100 / 61 }
.ad p { flex: 0 1 auto; margin: 0 auto 0 0; overflow: hidden; white-space: nowrap }
.ad b { display: block; font-size: 15px; letter-spacing: -0.02em }
.ad button { flex: none; min-height: 31px; margin: 0 16px; padding: 0 13px; border: 0; border-radius: 16px; background: #4a3b1f; color: #fff; font: inherit }
@media (max-width: 350px) { .ad svg { display: none } .ad p { margin-left: 16px } }
</style>
<div class="ad">
<svg viewBox="0 0 100 61" preserveAspectRatio="xMidYMid slice"><circle cx="44" cy="30" r="44" fill="#e6dcc4"/>
<path d="M36 6h21v4H36zM36 10h21l6 11v37H30V21z" fill="#efe3c6"/><path d="M36 6h21v4H36zM30 32h33v13H30z" fill="#b88a3f"/></svg>
<p><b>Oat drink, now creamier</b>For coffee that stays smooth</p>
<button>Add to list</button>
</div>
<script>
const say = (message) => postMessage(JSON.stringify(message), '*');
document.querySelector('.ad button').onclick = ({ target }) => {
  target.disabled = true;
  target.textContent = 'Added';
  say({ csin: 'CSIN-OAT-DRINK', keyword: 'Oat drink' });
  setTimeout(() => say({ hideComponent: true }), 2000);
};
</script>`;
