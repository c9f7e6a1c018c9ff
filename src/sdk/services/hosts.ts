/**
 * Deployment configuration: the addresses of all services. These are reserved example domains: replace them with the
 * real ones before you ship the screen.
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

/** The service for household profiles. */
export const PROFILE_HOSTS: Readonly<Record<HostTier, string>> = {
  production: 'https://ravik.corvane.example/ravik/',
  preProduction: 'https://pre-production.ravik.corvane.example/ravik/',
  development: 'https://integration.ravik.corvane.example/ravik/',
};

/** Serves the images of all marketplaces. */
const IMAGE_ORIGIN = 'https://media.corvane.example';

/**
 * Returns the origins that a page of the marketplace may open inside the screen: all subdomains of its site, and the
 * image server. The URL of the site must start with a subdomain, such as "www": without one, nearly all sites would be
 * allowed.
 */
export const getAllowedOrigins = (siteUrl: string): readonly string[] => [
  siteUrl.replace(/\/\/[^.]+/, '//*'),
  IMAGE_ORIGIN,
];
