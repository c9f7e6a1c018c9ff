/** Identifies who in the household makes a change: the person whose account is active on the device. */

import type { AppServices } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { type ImpetusMetadata, type ListMetadata, MetadataType, type PersonInfoV2Metadata } from '~/sdk/model/metadata';
import { waitForHostDetails } from '~/sdk/services/waitForHost';
import type { IAppState } from '~/state/state';

export type ImpetusEntries = readonly [ImpetusMetadata, PersonInfoV2Metadata];
type Services = Pick<AppServices, 'viroModule' | 'clock' | 'timers'>;

const CLIENT = 'ImpetusUtility';

/** `undefined` offline, and while the household still uses the profile picker. */
export async function findImpetus(state: IAppState, services: Services): Promise<ImpetusEntries | undefined> {
  if (!featureStore().isProfilePickerRetiredSelector(state) || !state.network.isOnline) return undefined;
  return buildImpetusIdMetadata(state.profiles.personName ?? '', services);
}

/** Adds the person to a new item's metadata. */
export const withImpetus = (entries: readonly ListMetadata[] | undefined, impetus: ImpetusEntries | undefined) =>
  entries || impetus ? [...(entries ?? []), ...(impetus ?? [])] : undefined;

export async function buildImpetusIdMetadata(
  formattedName: string,
  { viroModule, clock, timers }: Services,
): Promise<ImpetusEntries> {
  const identifier = (await waitForHostDetails(timers, viroModule.getActorWithActiveAccount())) ?? '';
  const created = { createTime: clock.now(), createClientIdentity: CLIENT };
  return [
    {
      ...created,
      type: MetadataType.ITEM_IMPETUS_METADATA,
      metadataId: 'list_item_with_actor_impetus_id',
      identifier,
      identifierType: 'PersonEcId',
      updateTime: created.createTime,
      updateClientIdentity: CLIENT,
    },
    { ...created, type: MetadataType.ITEM_PERSON_INFO_V2_METADATA, personIdentifier: identifier, formattedName },
  ];
}
