/**
 * Slots are named places on the screen for components that depend on a feature or an experiment. The registry in
 * `start/` selects the component for each slot.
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

/** For measuring the list page's first render. */
export type PageLoadMetric = {
  readonly appMountTime?: number | undefined;
  readonly loadPageEventName?: string | undefined;
};

export type TabContentProps = PageLoadMetric & {
  /** The tab's position. Like `isActive`, `undefined` if the list is shown without tabs. */
  readonly index?: number;
  readonly isActive?: boolean;
  readonly startTabHeaderAnimation?: StartTabHeaderAnimation;
};

export type DisplayAdProps = {
  /** The name of this ad position at the advertising service. */
  readonly slotName: string;
  /** Only the aspect ratio is used: the ad is always as wide as the list. */
  readonly size?: { readonly width: number; readonly height: number };
};

type ItemProps = { readonly item: DisplayItem };

/** The props that each slot passes to its component. */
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
  /** `tabId` is the tab's brand id. */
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
    /** Closes the item's menu. */
    readonly close?: SheetContentProps['close'] | undefined;
    /** Rendered if there are no products. */
    readonly noRecommendations: ReactNode;
  };
  KeywordRecommendations: KeyWordRecommendationsProps;
  DisplayAd: DisplayAdProps;
  NoteBottomSheetRow: { readonly listItem: DisplayItem; readonly bottomSheetInitialPosition: number };
  NotePreviewOnRowItem: { readonly note: string };
  CategoryOverrideRow: { readonly listItem: DisplayItem };
};

export type SlotName = keyof SlotProps;

/** Selects a slot's component: a fixed one, by a feature flag, or by the customer's treatment in an experiment. */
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

/** Leaves a slot empty. */
export const NullComponent = () => null;
