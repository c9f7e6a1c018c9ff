/**
 * What a customer wants of an item is told once, here. Each interface of the list service has a writer that puts it into
 * the service's words.
 */

import type { AppServices } from '~/actions/thunk';
import type { EventMetrics, EventProperties } from '~/sdk/model/callerContext';
import type { ListItem } from '~/sdk/model/lists';
import type { ListMetadata } from '~/sdk/model/metadata';
import type { IAppState } from '~/state/state';

export type Addition = {
  readonly name: string;
  readonly listId: string;
  /** Where the item is filed until the service has chosen its category. */
  readonly category?: string | undefined;
  readonly metadata?: readonly ListMetadata[];
  /** For the event of the change. */
  readonly eventProperties: EventProperties;
  /** Where the item was added, as the first interface's events tell it. */
  readonly eventType: string;
};

/** One thing at a time. */
export type Edit =
  | { readonly value: string }
  | { readonly completed: boolean }
  | { readonly quantity: number }
  /** Empty for no note. */
  | { readonly note: string };

export type ItemWriter = {
  add(addition: Addition): Promise<unknown>;
  edit(item: ListItem, edit: Edit, eventName: string, eventProperties: EventProperties): Promise<unknown>;
  remove(item: ListItem, eventProperties: EventProperties): Promise<unknown>;
  /** The item was credited to the wrong person. */
  removeSpeaker(item: ListItem): Promise<unknown>;
};

export type WriterContext = {
  /** As it was when the customer pressed. */
  readonly state: IAppState;
  readonly services: AppServices;
  /** Ask for it last: while the host is asked who makes the change, another customer may sign in. It then fails. */
  listApi(): AppServices['listApi'];
  /** The account's person stands for the member of the household. */
  readonly isProfilePickerRetired: boolean;
  customBIMetrics(eventType?: string): EventMetrics | undefined;
  /**
   * The record as it stands at the moment: it may have changed, and what screens show has fields of its own. `undefined`
   * when the item has been deleted, which can happen while an edit gets ready: then there is nothing left to edit.
   */
  findStoredItem(item: ListItem): ListItem | undefined;
};
