/** The phone and the app version that the mock host reports. */
export const device = {
  appVersion: '4.2.0',
  os: 'iOS',
  osVersion: '18.2',
  runtimeVersion: '0.86.3',
  frameworkVersion: '6.1.0',
  installId: 'mock-install',
  model: 'Mock phone',
  manufacturer: 'Greyvale',
  stage: 'Prod',
  marketplaceId: 'A1MOCKUS',
} as const;
