/** Selects the component for each slot that `ui/slots/slots.ts` declares. */
import type { ComponentType } from 'react';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import { CategoryOverrideBottomSheetRow } from '~/ui/items/itemMenu/CategoryOverrideBottomSheetRow';
import { NoteBottomSheetRow } from '~/ui/items/itemMenu/NoteBottomSheetRow';
import { NotePreviewOnRowItem } from '~/ui/items/rows/NotePreviewOnRowItem';
import { DisplayAd } from '~/ui/main/ads/DisplayAd';
import { NorraLogo, NorraShoppingListText } from '~/ui/main/header/NorraTitle';
import { ShoppingListDropdown } from '~/ui/main/header/ShoppingListDropdown';
import { LegacyCollapsibleHeaderWrapper } from '~/ui/main/LegacyCollapsibleHeaderWrapper';
import { EmptyListIcon } from '~/ui/main/list/EmptyListIcon';
import { ListContainer } from '~/ui/main/list/ListContainer';
import { EnabledOrganizationOptionsWithErrorBoundary } from '~/ui/main/organize/EnabledOrganizationOptions';
import { ShoppingTabWrapper } from '~/ui/main/tabs/ShoppingTabWrapper';
import { TabHeaderWithErrorBoundary } from '~/ui/main/tabs/TabHeader';
import { TabManager } from '~/ui/main/tabs/TabManager';
import { ShopTheKeywordMessage } from '~/ui/shopping/products/ShopTheKeywordMessage';
import { RecommendationsView, ShopTheKeywordView } from '~/ui/shopping/products/ShopTheKeywordView';
import { NullComponent, type ComponentRegistry as Registry, type RegistryEntry } from '~/ui/slots/slots';
import { AisleLocationText, TabAisleLocationText } from '~/ui/stores/inStore/AisleText';
import {
  CSINRecommendationCarousel,
  TabCSINRecommendationCarousel,
} from '~/ui/stores/inStore/CSINRecommendationCarousel';
import { InStoreFeedbackBottomSheetRow } from '~/ui/stores/inStore/InStoreFeedbackBottomSheetRow';
import { ItemBottomSheetHeaderWithBrandLogo } from '~/ui/stores/inStore/ItemBottomSheetHeaderWithBrandLogo';
import { AutoCompleteComponent } from '~/ui/suggestions/AutoCompleteComponent';
import { KeyWordRecommendations } from '~/ui/suggestions/KeywordRecommendations';

const SHOPPING_TABS = 'FENNOR_BAZRO_SHOPPING_TABS_395163';
const NOTES = 'TAMU_NORRA_BAZRO_NOTES_422434';

const always = <Props>(value: ComponentType<Props>): RegistryEntry<Props> => ({
  component: { type: 'Component', value },
});

const byFeature = <Props>(
  selector: FeatureSelectorName,
  on: ComponentType<Props>,
  off: ComponentType<Props>,
): RegistryEntry<Props> => ({
  component: { type: 'Feature', value: { featureStore: { selector, value: { true: on, false: off } } } },
});

const byTreatment = <Props>(
  trivex: string,
  control: ComponentType<Props>,
  T1: ComponentType<Props>,
): RegistryEntry<Props> => ({
  component: { type: 'Trivex', value: { trivex, treatments: { default: control, T1 } } },
});

export const ComponentRegistry: Registry = {
  EnabledOrganizationOptions: byFeature(
    'isOrgFeatureSortingEnabledSelector',
    EnabledOrganizationOptionsWithErrorBoundary,
    NullComponent,
  ),
  MainPageHeaderListTitle: byFeature('isMainPageHeaderRefactorEnabled', ShoppingListDropdown, NorraShoppingListText),
  MainPageHeaderLogo: byFeature('isMainPageHeaderRefactorEnabled', NullComponent, NorraLogo),
  EmptyListView: always(EmptyListIcon),
  LegacyCollapsibleHeader: byTreatment(SHOPPING_TABS, LegacyCollapsibleHeaderWrapper, NullComponent),
  ShoppingList: always(TabManager),
  ShoppingListWithoutTabs: always(ListContainer),
  TabHeader: byTreatment(SHOPPING_TABS, NullComponent, TabHeaderWithErrorBoundary),
  AutoCompleteSuggestions: always(AutoCompleteComponent),
  LIST_TAB: always(ListContainer),
  SHOPPING_TAB: always(ShoppingTabWrapper),
  InstoreRecommendationCarousel: byTreatment(SHOPPING_TABS, CSINRecommendationCarousel, TabCSINRecommendationCarousel),
  AisleLocationText: byTreatment(SHOPPING_TABS, AisleLocationText, TabAisleLocationText),
  InStoreFeedbackBottomSheetRow: always(InStoreFeedbackBottomSheetRow),
  ItemBottomSheetHeaderWithBrandLogo: always(ItemBottomSheetHeaderWithBrandLogo),
  ShopTheKeywordMessage: always(ShopTheKeywordMessage),
  ShopTheKeywordView: byTreatment(SHOPPING_TABS, RecommendationsView, ShopTheKeywordView),
  KeywordRecommendations: always(KeyWordRecommendations),
  DisplayAd: byFeature('isBannerAdFeatureEnabled', DisplayAd, NullComponent),
  NoteBottomSheetRow: byTreatment(NOTES, NullComponent, NoteBottomSheetRow),
  NotePreviewOnRowItem: byTreatment(NOTES, NullComponent, NotePreviewOnRowItem),
  CategoryOverrideRow: always(CategoryOverrideBottomSheetRow),
};
