/** Describes changes to items independently of the API. Each version of the API has a writer that sends them. */

import type { AppServices } from '~/actions/thunk';
import type { EventMetrics, EventProperties } from '~/sdk/model/callerContext';
import type { ListItem } from '~/sdk/model/lists';
import type { ListMetadata } from '~/sdk/model/metadata';
import type { IAppState } from '~/state/state';

export type Addition = {
  readonly name: string;
  readonly listId: string;
  /** The item's category until the service has assigned one. */
  readonly category?: string | undefined;
  readonly metadata?: readonly ListMetadata[];
  /** Added to the event of the change. */
  readonly eventProperties: EventProperties;
  /** The page where the item was added. Only events of the v1 API contain it. */
  readonly eventType: string;
};

/** A change of one field. */
export type Edit =
  | { readonly value: string }
  | { readonly completed: boolean }
  | { readonly quantity: number }
  /** An empty string removes the note. */
  | { readonly note: string };

export type ItemWriter = {
  add(addition: Addition): Promise<unknown>;
  edit(item: ListItem, edit: Edit, eventName: string, eventProperties: EventProperties): Promise<unknown>;
  remove(item: ListItem, eventProperties: EventProperties): Promise<unknown>;
  /** Removes a speaker who didn't add the item. */
  removeSpeaker(item: ListItem): Promise<unknown>;
};

export type WriterContext = {
  /** The state when the customer tapped. */
  readonly state: IAppState;
  readonly services: AppServices;
  /** Call it after the last `await`: it throws if another customer has signed in since the tap. */
  listApi(): AppServices['listApi'];
  /** Whether the device's active account identifies the member of the household, instead of the profile picker. */
  readonly isProfilePickerRetired: boolean;
  customBIMetrics(eventType?: string): EventMetrics | undefined;
  /** Returns the stored version of an item from the screen, which may be outdated. `undefined` if it was deleted. */
  findStoredItem(item: ListItem): ListItem | undefined;
};
