import { shoppingTexts } from '~/resources/shopping/shoppingTexts';
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import { useServices } from '~/ui/kit/appStore';

/** The texts of the online-shopping views, in the host's language. */
export const useShoppingTexts = (): ShoppingTexts =>
  shoppingTexts(useServices().modules.getLocalizationModuleService().currentLocale);
