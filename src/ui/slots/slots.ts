/**
 * Where the screens have a place for one of several components, or for one whose feature may be missing, they name a slot.
 * What fills it is decided in one table, in `start/`.
 */
import type { ComponentType, ReactNode } from 'react';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import type { DisplayItem } from '~/lists/displayItem';
import type { Tab } from '~/state/tabs';
import type { HeightListener } from '~/ui/kit/rows/AnimatedCollapsibleRow';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import type { StartTabHeaderAnimation } from '~/ui/kit/tabContext';
import type { AutoCompleteProps } from '~/ui/suggestions/AutoCompleteComponent';
import type { KeyWordRecommendationsProps } from '~/ui/suggestions/KeywordRecommendations';

type NoProps = Readonly<Record<never, never>>;

/** What the list page measures its first drawing by. */
export type PageLoadMetric = {
  readonly appMountTime?: number | undefined;
  readonly loadPageEventName?: string | undefined;
};

export type TabContentProps = PageLoadMetric & {
  /** Of the tab among the others; without tabs there is neither this nor the next. */
  readonly index?: number;
  readonly isActive?: boolean;
  readonly startTabHeaderAnimation?: StartTabHeaderAnimation;
};

export type DisplayAdProps = {
  /** The advertising service knows the place by this name. */
  readonly slotName: string;
  /** Only its proportions count: it is as wide as the list. */
  readonly size?: { readonly width: number; readonly height: number };
};

type ItemProps = { readonly item: DisplayItem };

/** What each slot hands to its component. */
export type SlotProps = {
  EnabledOrganizationOptions: { readonly visible: boolean; readonly onHeightChange?: HeightListener };
  MainPageHeaderListTitle: NoProps;
  MainPageHeaderLogo: NoProps;
  EmptyListView: NoProps;
  LegacyCollapsibleHeader: {
    readonly isSubHeaderVisible: boolean;
    readonly onSubHeaderHeightChange?: HeightListener;
  };
  ShoppingList: PageLoadMetric;
  ShoppingListWithoutTabs: PageLoadMetric;
  TabHeader: { readonly onTabSelectedCallback?: (tab: Tab) => void };
  AutoCompleteSuggestions: AutoCompleteProps;
  LIST_TAB: TabContentProps;
  /** `tabId` is its brand. */
  SHOPPING_TAB: TabContentProps & { readonly tabId?: string };
  InstoreRecommendationCarousel: ItemProps & {
    readonly itemIndex: number;
    readonly recommendedCSINItemList: NonNullable<DisplayItem['productRecommendationList']>;
    readonly brandId?: string | undefined;
  };
  AisleLocationText: ItemProps & {
    readonly brandId?: string | undefined;
    readonly displayInStoreView: boolean;
    readonly isJ4InstoreModeEnabled: boolean;
  };
  InStoreFeedbackBottomSheetRow: ItemProps & {
    readonly itemIndex: number;
    readonly onPressGiveFeedback: () => void;
    readonly negativeFeedbackSelected: boolean;
  };
  ItemBottomSheetHeaderWithBrandLogo: { readonly brandId?: string | undefined; readonly title: string };
  ShopTheKeywordMessage: NoProps;
  ShopTheKeywordView: ItemProps & {
    /** Closes the menu of the item. */
    readonly close?: SheetContentProps['close'] | undefined;
    /** Shown where there are no products. */
    readonly noRecommendations: ReactNode;
  };
  KeywordRecommendations: KeyWordRecommendationsProps;
  DisplayAd: DisplayAdProps;
  NoteBottomSheetRow: { readonly listItem: DisplayItem; readonly bottomSheetInitialPosition: number };
  NotePreviewOnRowItem: { readonly note: string };
  CategoryOverrideRow: { readonly listItem: DisplayItem };
};

export type SlotName = keyof SlotProps;

/** What fills a slot: always the same, as a feature is on or off, or by the customer's treatment in an experiment. */
export type RegistryEntry<Props> = {
  readonly component:
    | { readonly type: 'Component'; readonly value: ComponentType<Props> }
    | {
        readonly type: 'Feature';
        readonly value: {
          readonly featureStore: {
            readonly selector: FeatureSelectorName;
            readonly value: Readonly<Record<'true' | 'false', ComponentType<Props>>>;
          };
        };
      }
    | {
        readonly type: 'Trivex';
        readonly value: {
          readonly trivex: string;
          readonly treatments: Readonly<Record<'default' | 'T1', ComponentType<Props>>>;
        };
      };
};

export type ComponentRegistry = { readonly [Name in SlotName]: RegistryEntry<SlotProps[Name]> };

/** Fills a slot with nothing. */
export const NullComponent = () => null;
