/**
 * Where the marketplaces live: deployment configuration. These addresses are reserved for examples and lead nowhere;
 * whoever ships the screen puts the real ones here.
 */
export type HostTier = 'production' | 'preProduction' | 'development';

const hostsOf = (domain: string): Readonly<Record<HostTier, string>> => ({
  production: `https://www.${domain}`,
  preProduction: `https://pre-production.${domain}`,
  development: `https://development.${domain}`,
});

export const HOSTS = {
  US: hostsOf('corvane.example'),
  UK: hostsOf('corvane-uk.example'),
  DE: hostsOf('corvane-de.example'),
  MX: hostsOf('corvane-mx.example'),
  IN: hostsOf('corvane-in.example'),
  CA: hostsOf('corvane-ca.example'),
  JP: hostsOf('corvane-jp.example'),
  FR: hostsOf('corvane-fr.example'),
  ES: hostsOf('corvane-es.example'),
  BR: hostsOf('corvane-br.example'),
  AU: hostsOf('corvane-au.example'),
  IT: hostsOf('corvane-it.example'),
  SG: hostsOf('corvane-sg.example'),
} as const;
export type Marketplace = keyof typeof HOSTS;

/** The service that knows the people of a household. */
export const PROFILE_HOSTS: Readonly<Record<HostTier, string>> = {
  production: 'https://ravik.corvane.example/ravik/',
  preProduction: 'https://pre-production.ravik.corvane.example/ravik/',
  development: 'https://integration.ravik.corvane.example/ravik/',
};

/** Whatever the marketplace, its pictures come from here. */
const IMAGE_ORIGIN = 'https://media.corvane.example';

/** Where a page of the marketplace may lead without leaving the screen: to all hosts of the same site. */
export const getAllowedOrigins = (siteUrl: string): readonly string[] => [
  siteUrl.replace(/\/\/[^.]+/, '//*'),
  IMAGE_ORIGIN,
];
