/** Who put an item on the list, as its metadata tells. */
import type { ListItem } from '~/sdk/model/lists';
import { isPersonInfoItemMetadata, isPersonInfoV2ItemMetadata } from '~/sdk/model/metadata';
import { ANONYMOUS_ID } from './organization';

/** Names of the counters that tell how often a speaker is recognised. */
export const SPEAKER_TYPE = {
  ANONYMOUS: 'Anonymous_Speaker',
  NORMAL: 'Normal_Speaker',
  UNKNOWN: 'Unknown_Speaker',
} as const;
export type SpeakerType = (typeof SPEAKER_TYPE)[keyof typeof SPEAKER_TYPE];

export type SpeakerFields = {
  readonly isAddedAnonymously?: boolean;
  readonly personIdentifier?: string;
  /** Empty when the speaker is not known. */
  readonly formattedName?: string;
};

export type Speaker = { readonly type: SpeakerType; readonly fields: SpeakerFields };

/** `undefined` for an item without metadata. A speaker counts as known only when both kinds of entry name the same one. */
export function speakerOf({ listItemMetadata: entries = [] }: ListItem): Speaker | undefined {
  if (entries.length === 0) return undefined;
  const identifier = entries.find(isPersonInfoItemMetadata)?.identifier;
  const person = entries.find(isPersonInfoV2ItemMetadata);
  if (!identifier || identifier !== person?.personIdentifier) {
    return { type: SPEAKER_TYPE.UNKNOWN, fields: { formattedName: '' } };
  }
  if (identifier.startsWith(ANONYMOUS_ID)) {
    return { type: SPEAKER_TYPE.ANONYMOUS, fields: { isAddedAnonymously: true, personIdentifier: ANONYMOUS_ID } };
  }
  return {
    type: SPEAKER_TYPE.NORMAL,
    fields: { personIdentifier: identifier, formattedName: person.formattedName },
  };
}
