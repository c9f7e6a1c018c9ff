import { useEffect } from 'react';
import { onFetchProfiles } from '~/actions/profiles/fetchProfiles';
import { featureStore } from '~/core/features/current';
import { profileWithMetadataSelector } from '~/state/profiles/profiles';
import { useAppStore } from '~/ui/kit/appStore';

/** Once the page shows, learns for whom in the household it is; where profiles are chosen elsewhere, it is told. */
export function useProfileFetchingHelper(): void {
  const { dispatch, getState } = useAppStore();
  useEffect(() => {
    const state = getState();
    const features = featureStore();
    if (!features.isTabFrameworkWithShoppingTabEnabledSelector(state)) return;
    if (!features.isProfilePickerRetiredSelector(state)) return;
    const storedProfiles = profileWithMetadataSelector(state);
    // An empty household is what a fetch that failed has left behind.
    dispatch(onFetchProfiles(storedProfiles?.profiles.length ? storedProfiles : undefined)).catch(() => undefined);
  }, [dispatch, getState]);
}
