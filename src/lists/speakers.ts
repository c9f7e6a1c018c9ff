import type { ListItem } from '~/sdk/model/lists';
import { isPersonInfoItemMetadata, isPersonInfoV2ItemMetadata } from '~/sdk/model/metadata';
import { ANONYMOUS_ID } from './organization';

/** The names of the counters for recognized speakers. */
export const SPEAKER_TYPE = {
  ANONYMOUS: 'Anonymous_Speaker',
  NORMAL: 'Normal_Speaker',
  UNKNOWN: 'Unknown_Speaker',
} as const;
export type SpeakerType = (typeof SPEAKER_TYPE)[keyof typeof SPEAKER_TYPE];

export type SpeakerFields = {
  readonly isAddedAnonymously?: boolean;
  readonly personIdentifier?: string;
  /** Empty if the speaker is unknown. */
  readonly formattedName?: string;
};

export type Speaker = { readonly type: SpeakerType; readonly fields: SpeakerFields };

/** Returns who added the item, or `undefined` without metadata. Both kinds of entries must name the same person. */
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
