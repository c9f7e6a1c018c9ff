import { featureStore } from '~/core/features/current';
import { themed } from '~/resources/themed';
import type { IAppState } from '~/state/state';

export const mainPageHeaderStyles = themed((theme) => ({
  row: { flexDirection: 'row', alignItems: 'flex-start', backgroundColor: theme.backgroundColor },
  buttons: { flexDirection: 'row', alignItems: 'center', flexShrink: 0, marginStart: 'auto' },

  logo: { paddingEnd: 7, paddingStart: 11, paddingBottom: 15 },
  logoImage: { width: 26, height: 26 },
  // Wider than the logo, because it is a button.
  share: { minWidth: 44, alignItems: 'flex-end', paddingEnd: 12, paddingBottom: 15 },
  shareIconTreskIntegrationEnabled: { paddingTop: 10 },
  shareIconTreskIntegrationDisabled: { paddingTop: 17 },

  title: { flex: 1, paddingEnd: 10, paddingTop: 15 },
  titleText: { color: theme.headerColor, fontFamily: theme.fontFamilyMedium, fontSize: 22, lineHeight: 26 },

  moreOptions: { minWidth: 50, minHeight: 50, alignItems: 'center', justifyContent: 'center' },
}));

/** Aligns the logo and the share button. They are higher if the store link can show below the header. */
export function headerIconStyleName(state: IAppState) {
  const features = featureStore();
  const isHigher = features.isTreskIntegrationEnabledSelector(state) && features.isFastPathFeatureSupported(state);
  return isHigher ? 'shareIconTreskIntegrationEnabled' : 'shareIconTreskIntegrationDisabled';
}
