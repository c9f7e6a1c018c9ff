import { featureStore } from '~/core/features/current';
import type { KOVARecorder } from '~/sdk/config/kovaRecorder';
import type { SdkTools } from '~/sdk/config/tools';
import type { HttpHeaders } from '~/sdk/http/fetch';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '~/sdk/http/networkClient';
import { fieldsOf } from '~/sdk/model/reading';
import { HEADERS, toHeaderJson } from '~/sdk/services/baseService';
import { HOSTS, type HostTier, PROFILE_HOSTS } from '~/sdk/services/hosts';
import { getRequestMetadata } from '~/sdk/services/requestMetadata';
import { isStage, type Stage } from '~/sdk/services/stages';
import type { Profile, ProfileEnrollment } from '~/state/profiles/profiles';
import type { IAppState } from '~/state/state';

/** Unlike in `stages.ts`, Beta is no production host here. */
const tiers: Readonly<Record<Stage, HostTier>> = {
  Default: 'production',
  LocalCDN: 'production',
  MBP: 'production',
  Prod: 'production',
  Gamma: 'preProduction',
  Alpha: 'development',
  Beta: 'development',
};

type Dependencies = Pick<SdkTools, 'timers' | 'modules' | 'networkClient' | 'getQueueOwner' | 'authTokenGetter'> & {
  getState(): IAppState;
};

export type ProfilesService = ReturnType<typeof createProfilesService>;
export type Household = Awaited<ReturnType<ProfilesService['connect']>>;

/**
 * Reads and changes the profiles of the customer's household. If the app uses the marketplace's own site instead, there
 * is only one profile, and changes are ignored. Resolves to unparsed responses; `counter` counts the outcome of each
 * request.
 */
export function createProfilesService({
  timers,
  modules,
  networkClient,
  getQueueOwner,
  authTokenGetter,
  getState,
}: Dependencies) {
  async function getStage(): Promise<Stage> {
    const stage = (await modules.getEnvironmentService().getDeploymentStageAsync()) || 'Default';
    if (!isStage(stage)) throw new Error(`There is no profile service for the stage ${stage}`);
    return stage;
  }

  async function getMetadata() {
    const { isTest: _, ...metadata } = await getRequestMetadata({ timers, modules });
    return { ...metadata, stage: await getStage() };
  }

  const { APP_JSON } = CONTENT_TYPE;
  const usesMarketplaceSite = () => featureStore().isSwitchingProfileAPIEnabledTrivexSelector(getState());

  /** Binds the requests to the current customer, so that none is sent with the next customer's token. */
  async function connect() {
    const customer = getQueueOwner();
    const tier = tiers[await getStage()];

    async function call(counter: KOVARecorder, method: string, path: string, body?: unknown): Promise<unknown> {
      const marketplace = (await modules.getLocalizationModuleService().getMarketplaceInfoAsync()).obfuscatedId;
      const headers: HttpHeaders = {
        Accept: APP_JSON,
        [CONTENT_TYPE_HEADER]: APP_JSON,
        [HEADERS.METADATA]: toHeaderJson(await getMetadata()),
        [HEADERS.X_CRV_ACCESS_TOKEN]: await authTokenGetter(customer),
        ...(marketplace && { 'x-crv-marketplace': marketplace }),
      };
      return networkClient.makeCall(counter, PROFILE_HOSTS[tier] + path, method, APP_JSON, path, headers, body);
    }

    async function fetchDefaultProfile(counter: KOVARecorder) {
      const url = `${HOSTS.US[tier]}/nsl/profile/default`;
      const headers = { [HEADERS.X_CRV_ACCESS_TOKEN]: await authTokenGetter(customer) };
      // The site identifies the customer by the token, and requires this literal value.
      const body = { customerId: 'customerId' };
      return fieldsOf(await networkClient.makeCall(counter, url, 'POST', APP_JSON, 'default', headers, body)).profile;
    }

    const skipOnMarketplaceSite = async (request: () => Promise<unknown>, fallback?: unknown) =>
      usesMarketplaceSite() ? fallback : request();
    const query = (name: string, value: string) => `?${name}=${encodeURIComponent(value)}`;

    return {
      fetchAllProfiles: async (counter: KOVARecorder): Promise<unknown> =>
        usesMarketplaceSite() ? [await fetchDefaultProfile(counter)] : call(counter, 'GET', 'profiles'),
      selectProfile: (counter: KOVARecorder, choice: ProfileEnrollment) =>
        skipOnMarketplaceSite(() => call(counter, 'POST', 'deviceMapping', choice)),
      createProfile: (counter: KOVARecorder, profile: Profile) =>
        skipOnMarketplaceSite(() => call(counter, 'POST', 'profiles', profile), {}),
      getPersonName: (counter: KOVARecorder, personId: string) =>
        skipOnMarketplaceSite(() => call(counter, 'GET', `personName${query('personId', personId)}`), {}),
      publishBIEvent: (counter: KOVARecorder, event: object) =>
        skipOnMarketplaceSite(() => call(counter, 'POST', 'biEvent', event)),
      getCohorts: (counter: KOVARecorder, requestSource: string) =>
        skipOnMarketplaceSite(() => call(counter, 'GET', `cohorts${query('requestSource', requestSource)}`), []),
    };
  }

  return { connect, getMetadata, usesMarketplaceSite };
}
