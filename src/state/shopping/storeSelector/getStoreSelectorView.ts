/** Decides what a selector sheet shows. The components only render the result. */
import {
  BRIZO_BRAND_ID,
  isStoreSelectableForInStoreView,
  isStoreSelectionCarouselEligible,
} from '~/state/stores/eligibility';
import type { RoleId } from '../places';
import {
  type Choice,
  fixedBrand,
  isValidOnline,
  type StoreSelectorOptions,
  type StoreSelectorState,
  screenOf,
  shownChoice,
} from './selector';

export function getStoreSelectorView(state: StoreSelectorState, options: StoreSelectorOptions) {
  const { context, pendingAttempts, problem } = state;
  const shown = shownChoice(state, options);
  const { role } = shown;
  const brand = context.brands.find(({ id }) => id === shown.brandId);
  const row = brand && role ? rowFor(state, brand.id, role, options.isTestCustomer) : undefined;
  /** Stores may still arrive: don't report an empty row yet. */
  const isRowLoading = role === 'InStore' && row?.length === 0 && context.isSearching;
  const isValid = shown.InStore !== undefined || isValidOnline(state, shown);
  const idIn = (choice: Choice) => role && choice[role]?.id;
  return {
    screen: screenOf(state, options),
    brands: fixedBrand(state, options)
      ? []
      : context.brands.filter(options.isBrandOffered).map((item) => ({ item, isChosen: item === brand })),
    roles: (brand ? options.rolesOf(brand) : []).map((item) => ({ item, isChosen: item === role })),
    /** If `isOffered` is `false`, the card is disabled. */
    places: (row ?? []).map(({ choice, isOffered }) => ({
      choice,
      isOffered,
      isChosen: idIn(choice) === idIn(shown),
      isBusy: pendingAttempts.some((tried) => idIn(tried.choice) === idIn(choice)),
    })),
    isRowLoading,
    hasNoLocations: row?.length === 0 && !isRowLoading,
    problem,
    isSubmittingPostalCode: pendingAttempts.some(({ postalCode }) => postalCode !== undefined),
    /** Wait for pending choices: the order would be for the previous location. */
    canConfirm: isValid && pendingAttempts.length === 0,
    canClear: isValid && context.isOnline,
    canEnterPostalCode: brand !== undefined,
  };
}

const offer = (choice: Choice, isOffered = true) => ({ choice, isOffered });

function rowFor({ context, places }: StoreSelectorState, brandId: string, role: RoleId, isTestCustomer: boolean) {
  const addresses = places?.deliveryAddresses[brandId] ?? [];
  if (role === 'Delivery')
    return addresses.map((place) => offer({ brandId, role, Delivery: place }, !place.unselectable));
  if (role === 'Pickup') return places?.pickupStores[brandId]?.map((Pickup) => offer({ brandId, role, Pickup })) ?? [];
  const stores = (context.stores ?? [])
    .filter((store) => store.brandId === brandId && isStoreSelectionCarouselEligible(store))
    .map((store) => offer({ brandId, role, InStore: store }, isStoreSelectableForInStoreView(store, isTestCustomer)));
  const offered = stores.filter(({ isOffered }) => isOffered);
  // Stores whose aisles the list can't show are disabled, and come last. Those of the delivery brand are hidden.
  return brandId === BRIZO_BRAND_ID ? offered : [...offered, ...stores.filter(({ isOffered }) => !isOffered)];
}
