import type { Grocery } from './groceries';
import { ketterby, logos } from './logos';
import { colors, icon, shapes } from './outlines';
import { storeLogos } from './storeLogos';
import { askingSpeaker, paperList, shopper, typingOnPhone } from './tourImages';

const { brand, dark, navy } = colors;

/** The app stretches it to the width of the window, so it must still look right when distorted. */
const storeNotifications = `
  <svg width="1170" height="195" viewBox="0 0 390 65" fill="none" stroke-linecap="round" stroke-linejoin="round">
    <path d="M0 0h390v65H0z" fill="#e6f8fc" />
    <g transform="translate(14 20.5)" stroke="${brand}" stroke-width="1.75">
      <path d="M5.5 16.5c1-1.5 1.3-3 1.3-6.1a5.2 5.2 0 0 1 10.4 0c0 3.1.3 4.6 1.3 6.1zM10.2 19.8a2 2 0 0 0 3.6 0" /></g>
    <g font-family="Figtree" fill="${navy}">
      <text x="52" y="29" font-size="15" font-weight="700">Get notified when you’re near a store</text>
      <text x="52" y="47" font-size="13">Choose your stores</text></g>
    <path d="M365 27l5.5 5.5-5.5 5.5" stroke="${navy}" stroke-width="1.75" />
  </svg>`;

/** Some countries have their own variant, with a different product. */
const localizedVariants = (name: string, draw: (grocery: Grocery) => string) => ({
  [name]: draw('milk'),
  [`${name}-de`]: draw('bread'),
  [`${name}-en-in`]: draw('mango'),
  [`${name}-hi`]: draw('banana'),
  [`${name}-ja`]: draw('riceBall'),
});

/** Images that the app loads from the marketplace's sites, by folder and name. */
export const mediaServiceImages = {
  brands: { greyvale: logos.GVM_LOGO, brizo: logos.BRIZO_LOGO, ketterby },
  stores: storeLogos,
  'shopping-list': {
    'ftux-back-image': icon(16, dark, shapes.toStart),
    'ftux-dismiss-image': icon(16, dark, shapes.cross),
    'ftux-v2-first-image': shopper,
    'ftux-v2-second-image': paperList,
    'ftux-v2-icon-1': icon(23, brand, shapes.microphone),
    'ftux-v2-icon-2': icon(23, brand, shapes.keyboard),
    'ftux-v2-icon-3': icon(23, brand, shapes.listWithPlus),
    'geofence-ingress': storeNotifications,
    ...localizedVariants('ftux-screen-tfdo', askingSpeaker),
    ...localizedVariants('ftux-screen-nontfdo', typingOnPhone),
  },
};
