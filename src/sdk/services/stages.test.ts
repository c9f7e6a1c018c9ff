import { expect, test } from 'vitest';
import { HOSTS } from './hosts';
import { getBaseURL, getCorvaneBaseURL, getDomainUrl, getStage } from './stages';

const API = '/norrashoppinglists/api/';

test.each([
  ['Gamma', 'DE', undefined, 'Gamma', HOSTS.DE.preProduction, HOSTS.DE.preProduction, HOSTS.DE.production],
  ['', 'IT', undefined, 'Default', HOSTS.IT.production, HOSTS.IT.production, HOSTS.IT.production],
  ['Alpha', 'US', 'Prod', 'Prod', HOSTS.US.production, HOSTS.US.production, HOSTS.US.production],
  ['Alpha', 'SG', undefined, 'Alpha', HOSTS.SG.development, HOSTS.US.development, HOSTS.SG.production],
  ['Prod', 'constructor', undefined, 'Prod', HOSTS.US.production, HOSTS.US.production, HOSTS.US.production],
  ['Nightly', 'UK', undefined, 'Nightly', HOSTS.UK.production, HOSTS.UK.production, HOSTS.UK.production],
])(
  'host stage %j, marketplace %s, override %s',
  async (hostStage, marketplace, stageOverride, stage, api, site, domain) => {
    const modules = {
      getEnvironmentService: () => ({ getDeploymentStageAsync: async () => hostStage }),
      getLocalizationModuleService: () => ({
        currentMarketplaceId: marketplace,
        getMarketplaceAsync: async () => marketplace,
      }),
    };
    const dependencies = { modules, getState: () => ({ preference: { debug: { stageOverride } } }) } as never;
    expect(await getStage(dependencies)).toBe(stage);
    expect(await getBaseURL(dependencies)).toBe(api + API);
    expect(await getCorvaneBaseURL(dependencies)).toBe(site);
    expect(getDomainUrl(dependencies)).toBe(domain);
  },
);
