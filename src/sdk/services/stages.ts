import type { SdkTools } from '../config/tools';
import { HOSTS, type HostTier, type Marketplace } from './hosts';

/** Deployment stages, as hosts and the debug menu name them. */
export const Stages = {
  Default: 'Default',
  LocalCDN: 'LocalCDN',
  Alpha: 'Alpha',
  Beta: 'Beta',
  Gamma: 'Gamma',
  MBP: 'MBP',
  Prod: 'Prod',
} as const;
export type Stage = keyof typeof Stages;

const tiers: Readonly<Record<Stage, HostTier>> = {
  Default: 'production',
  LocalCDN: 'production',
  Alpha: 'development',
  Beta: 'production',
  Gamma: 'preProduction',
  MBP: 'production',
  Prod: 'production',
};

const LIST_API = '/norrashoppinglists/api/';

type Dependencies = Pick<SdkTools, 'modules' | 'getState'>;

/** Resolves to the stage chosen in the debug menu, or else to the host's. */
export async function getStage({ modules, getState }: Dependencies): Promise<string> {
  const hostStage = await modules.getEnvironmentService().getDeploymentStageAsync();
  return getState()?.preference?.debug?.stageOverride || hostStage || 'Default';
}

/** Base address of the list service, ending in "/". */
export async function getBaseURL(dependencies: Dependencies): Promise<string> {
  const tier = tierOf(await getStage(dependencies));
  const marketplace = await dependencies.modules.getLocalizationModuleService().getMarketplaceAsync();
  return HOSTS[marketplaceOrUS(marketplace)][tier] + LIST_API;
}

/** Base address of the marketplace's site, without "/" at its end. Singapore's customers shop on the site of the US. */
export async function getCorvaneBaseURL(dependencies: Dependencies): Promise<string> {
  const tier = tierOf(await getStage(dependencies));
  const marketplace = marketplaceOrUS(await dependencies.modules.getLocalizationModuleService().getMarketplaceAsync());
  return HOSTS[marketplace === 'SG' ? 'US' : marketplace][tier];
}

/** The site on which pages are opened: always production. */
export const getDomainUrl = ({ modules }: Pick<SdkTools, 'modules'>): string =>
  HOSTS[marketplaceOrUS(modules.getLocalizationModuleService().currentMarketplaceId)].production;

export const isStage = (stage: string): stage is Stage => Object.hasOwn(Stages, stage);
const tierOf = (stage: string): HostTier => (isStage(stage) ? tiers[stage] : tiers.Default);

const isMarketplace = (code: string): code is Marketplace => Object.hasOwn(HOSTS, code);
const marketplaceOrUS = (code: string): Marketplace => (isMarketplace(code) ? code : 'US');
