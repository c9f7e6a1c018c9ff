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

/** Says who put an item on the list: a household member's profile or a recognised voice. */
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

/** Entries that already name this speaker first stay as they are, with the name that belongs to it. */
export const withSpeaker = (entries: Entries, identifier: string): Entries =>
  hasSpeaker(entries, identifier)
    ? entries
    : [...(withoutSpeaker(entries) ?? []), buildImpetusIdMetadataWithIdentifier(identifier)];
