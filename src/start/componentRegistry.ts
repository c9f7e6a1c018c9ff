/** What fills the screens' slots. Those of features that are still to come hold `NullComponent`. */
import type { ComponentType } from 'react';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import { ShopTheKeywordMessage } from '~/shopping/products/ShopTheKeywordMessage';
import { RecommendationsView, ShopTheKeywordView } from '~/shopping/products/ShopTheKeywordView';
import { AisleLocationText, TabAisleLocationText } from '~/stores/inStore/AisleText';
import { CSINRecommendationCarousel, TabCSINRecommendationCarousel } from '~/stores/inStore/CSINRecommendationCarousel';
import { InStoreFeedbackBottomSheetRow } from '~/stores/inStore/InStoreFeedbackBottomSheetRow';
import { ItemBottomSheetHeaderWithBrandLogo } from '~/stores/inStore/ItemBottomSheetHeaderWithBrandLogo';
import { AutoCompleteComponent } from '~/suggestions/AutoCompleteComponent';
import { KeyWordRecommendations } from '~/suggestions/KeywordRecommendations';
import { CategoryOverrideBottomSheetRow } from '~/ui/list/menu/CategoryOverrideBottomSheetRow';
import { NoteBottomSheetRow } from '~/ui/list/menu/NoteBottomSheetRow';
import { NotePreviewOnRowItem } from '~/ui/list/rows/NotePreviewOnRowItem';
import { DisplayAd } from '~/ui/main/ads/DisplayAd';
import { NorraLogo, NorraShoppingListText } from '~/ui/main/header/NorraTitle';
import { ShoppingListDropdown } from '~/ui/main/header/ShoppingListDropdown';
import { LegacyCollapsibleHeaderWrapper } from '~/ui/main/LegacyCollapsibleHeaderWrapper';
import { EmptyListIcon } from '~/ui/main/list/EmptyListIcon';
import { ListContainer } from '~/ui/main/list/ListContainer';
import { EnabledOrganizationOptionsWithErrorBoundary } from '~/ui/main/organise/EnabledOrganizationOptions';
import { NullComponent, type ComponentRegistry as Registry, type RegistryEntry } from '~/ui/main/registry/slots';
import { ShoppingTabWrapper } from '~/ui/main/tabs/ShoppingTabWrapper';
import { TabHeaderWithErrorBoundary } from '~/ui/main/tabs/TabHeader';
import { TabManager } from '~/ui/main/tabs/TabManager';

const SHOPPING_TABS = 'FENNOR_BAZRO_SHOPPING_TABS_395163';
const NOTES = 'TAMU_NORRA_BAZRO_NOTES_422434';

const always = <Inputs>(value: ComponentType<Inputs>): RegistryEntry<Inputs> => ({
  component: { type: 'Component', value },
});

const byFeature = <Inputs>(
  selector: FeatureSelectorName,
  on: ComponentType<Inputs>,
  off: ComponentType<Inputs>,
): RegistryEntry<Inputs> => ({
  component: { type: 'Feature', value: { featureStore: { selector, value: { true: on, false: off } } } },
});

const byTreatment = <Inputs>(
  trivex: string,
  usual: ComponentType<Inputs>,
  T1: ComponentType<Inputs>,
): RegistryEntry<Inputs> => ({
  component: { type: 'Trivex', value: { trivex, treatments: { default: usual, T1 } } },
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
