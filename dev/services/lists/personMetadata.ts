import { MetadataType } from '~/sdk/model/metadata';
import { find, type Metadata, type World } from '../world';

/** The two metadata entries that say who added an item, as the app writes them. */
export function createPersonMetadata(personId: string, formattedName: string, createTime: number): readonly Metadata[] {
  const common = { createTime, createClientIdentity: 'ImpetusUtility' };
  return [
    {
      type: MetadataType.ITEM_IMPETUS_METADATA,
      ...common,
      metadataId: 'list_item_with_actor_impetus_id',
      updateTime: createTime,
      updateClientIdentity: 'ImpetusUtility',
      identifier: personId,
      identifierType: 'PersonEcId',
    },
    { type: MetadataType.ITEM_PERSON_INFO_V2_METADATA, ...common, personIdentifier: personId, formattedName },
  ];
}

export const findPersonMetadata = (world: World, personId: string, now: number): readonly Metadata[] =>
  createPersonMetadata(personId, find(world.people, personId) ?? '', now);

export const withoutPersonMetadata = (metadata: readonly Metadata[]): readonly Metadata[] =>
  metadata.filter(
    ({ type }) => type !== MetadataType.ITEM_IMPETUS_METADATA && type !== MetadataType.ITEM_PERSON_INFO_V2_METADATA,
  );
