import type { ApplicationContext } from '~/core/context/applicationContext';
import { AbstractFeatureStore } from '~/core/features/featureStore';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { GVMFeatures } from './features';
import { getImages } from './images';
import { GVMShoppingListTheme } from './theme';

/** Gives the core the chain's modules, images, theme and features. Call before rendering. Errors end the start. */
export function setupNSLCore(
  context: ApplicationContext,
  modules: NativeModuleRegistryType,
  features: Partial<AbstractFeatureStore> = GVMFeatures,
): void {
  context.setup(modules);
  const images = context.getImageManager();
  for (const [key, image] of Object.entries(getImages())) images.overrideImage(key, image);
  context.getThemeManager().setCurrentTheme(GVMShoppingListTheme);
  context.setFeatureStore(Object.assign(new AbstractFeatureStore(), features));
}
