import { useEffect } from 'react';
import { onFetchProfiles } from '~/actions/profiles/fetchProfiles';
import { featureStore } from '~/core/features/current';
import { profileWithMetadataSelector } from '~/state/profiles/profiles';
import { useAppStore } from '~/ui/kit/appStore';

/** With shopping tabs: fetches the household's profiles on mount, unless the profile picker provides them. */
export function useProfileFetchingHelper(): void {
  const { dispatch, getState } = useAppStore();
  useEffect(() => {
    const state = getState();
    const features = featureStore();
    if (!features.isTabFrameworkWithShoppingTabEnabledSelector(state)) return;
    if (!features.isProfilePickerRetiredSelector(state)) return;
    const storedProfiles = profileWithMetadataSelector(state);
    // An empty household is left by a failed fetch: fetch it again.
    dispatch(onFetchProfiles(storedProfiles?.profiles.length ? storedProfiles : undefined)).catch(() => undefined);
  }, [dispatch, getState]);
}
