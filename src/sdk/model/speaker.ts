import {
  CLIENT_IDENTITY,
  type ImpetusMetadata,
  isImpetusIdMetadata,
  isPersonInfoV2ItemMetadata,
  type ListMetadata,
  METADATA_ID,
  MetadataType,
} from './metadata';

type Entries = readonly ListMetadata[] | undefined;

/** Builds the entry that names who added an item. `identifier` is a profile of the household or a recognized voice. */
export const buildImpetusIdMetadataWithIdentifier = (identifier: string): ImpetusMetadata => ({
  type: MetadataType.ITEM_IMPETUS_METADATA,
  createTime: 0,
  createClientIdentity: CLIENT_IDENTITY,
  metadataId: METADATA_ID,
  updateTime: 0,
  updateClientIdentity: CLIENT_IDENTITY,
  identifier,
  identifierType: undefined,
});

export const withoutSpeaker = (entries: Entries): Entries =>
  entries?.filter((entry) => !isImpetusIdMetadata(entry) && !isPersonInfoV2ItemMetadata(entry));

export const hasSpeaker = (entries: Entries, identifier: string): boolean =>
  entries?.find(isImpetusIdMetadata)?.identifier === identifier;

/**
 * Makes `identifier` the item's only speaker. Returns the same entries if it already comes first: they include the
 * speaker's name.
 */
export const withSpeaker = (entries: Entries, identifier: string): Entries =>
  hasSpeaker(entries, identifier)
    ? entries
    : [...(withoutSpeaker(entries) ?? []), buildImpetusIdMetadataWithIdentifier(identifier)];
