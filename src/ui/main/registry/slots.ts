/**
 * Where the screens have a place for one of several components, or for one whose feature may be missing, they name a slot.
 * What fills it is decided in one table, in `start/`.
 */
import type { ComponentType, ReactNode } from 'react';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import type { DisplayItem } from '~/lists/displayItem';
import type { Tab } from '~/state/tabs';
import type { AutoCompleteProps } from '~/suggestions/AutoCompleteComponent';
import type { KeyWordRecommendationsProps } from '~/suggestions/KeywordRecommendations';
import type { HeightListener } from '~/uikit/rows/AnimatedCollapsibleRow';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import type { StartTabHeaderAnimation } from '~/uikit/tabContext';

type NoInputs = Readonly<Record<never, never>>;

/** What the list page measures its first drawing by. */
export type PageLoad = { readonly appMountTime?: number | undefined; readonly loadPageEventName?: string | undefined };

export type TabContentInputs = PageLoad & {
  /** Of the tab among the others; without tabs there is neither this nor the next. */
  readonly index?: number;
  readonly isActive?: boolean;
  readonly startTabHeaderAnimation?: StartTabHeaderAnimation;
};

export type DisplayAdInputs = {
  /** The advertising service knows the place by this name. */
  readonly slotName: string;
  /** Only its proportions count: it is as wide as the list. */
  readonly size?: { readonly width: number; readonly height: number };
};

type ItemInputs = { readonly item: DisplayItem };

/** What each slot hands to its component. */
export type SlotInputs = {
  EnabledOrganizationOptions: { readonly visible: boolean; readonly onHeightChange?: HeightListener };
  MainPageHeaderListTitle: NoInputs;
  MainPageHeaderLogo: NoInputs;
  EmptyListView: NoInputs;
  LegacyCollapsibleHeader: {
    readonly isSubHeaderVisible: boolean;
    readonly onSubHeaderHeightChange?: HeightListener;
  };
  ShoppingList: PageLoad;
  ShoppingListWithoutTabs: PageLoad;
  TabHeader: { readonly onTabSelectedCallback?: (tab: Tab) => void };
  AutoCompleteSuggestions: AutoCompleteProps;
  LIST_TAB: TabContentInputs;
  /** `tabId` is its brand. */
  SHOPPING_TAB: TabContentInputs & { readonly tabId?: string };
  InstoreRecommendationCarousel: ItemInputs & {
    readonly itemIndex: number;
    readonly recommendedCSINItemList: NonNullable<DisplayItem['productRecommendationList']>;
    readonly brandId?: string | undefined;
  };
  AisleLocationText: ItemInputs & {
    readonly brandId?: string | undefined;
    readonly displayInStoreView: boolean;
    readonly isJ4InstoreModeEnabled: boolean;
  };
  InStoreFeedbackBottomSheetRow: ItemInputs & {
    readonly itemIndex: number;
    readonly onPressGiveFeedback: () => void;
    readonly negativeFeedbackSelected: boolean;
  };
  ItemBottomSheetHeaderWithBrandLogo: { readonly brandId?: string | undefined; readonly title: string };
  ShopTheKeywordMessage: NoInputs;
  ShopTheKeywordView: ItemInputs & {
    /** Closes the menu of the item. */
    readonly close?: SheetContentProps['close'] | undefined;
    /** Shown where there are no products. */
    readonly noRecommendations: ReactNode;
  };
  KeywordRecommendations: KeyWordRecommendationsProps;
  DisplayAd: DisplayAdInputs;
  NoteBottomSheetRow: { readonly listItem: DisplayItem; readonly bottomSheetInitialPosition: number };
  NotePreviewOnRowItem: { readonly note: string };
  CategoryOverrideRow: { readonly listItem: DisplayItem };
};

export type SlotName = keyof SlotInputs;

/** What fills a slot: always the same, as a feature is on or off, or by the customer's treatment in an experiment. */
export type RegistryEntry<Inputs> = {
  readonly component:
    | { readonly type: 'Component'; readonly value: ComponentType<Inputs> }
    | {
        readonly type: 'Feature';
        readonly value: {
          readonly featureStore: {
            readonly selector: FeatureSelectorName;
            readonly value: Readonly<Record<'true' | 'false', ComponentType<Inputs>>>;
          };
        };
      }
    | {
        readonly type: 'Trivex';
        readonly value: {
          readonly trivex: string;
          readonly treatments: Readonly<Record<'default' | 'T1', ComponentType<Inputs>>>;
        };
      };
};

export type ComponentRegistry = { readonly [Name in SlotName]: RegistryEntry<SlotInputs[Name]> };

/** Fills a slot with nothing. */
export const NullComponent = () => null;
