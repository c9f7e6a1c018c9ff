import { useSyncExternalStore } from 'react';
import { createObservableState } from '~/core/observableState';
import { trimName } from '~/lists/items';
import type { Timers } from '~/platform/interfaces';
import { systemTimers } from '~/platform/time';
import type { ListItem } from '~/sdk/model/lists';

type ItemIds = Pick<ListItem, 'id' | 'localId'>;

/** A stable key for an item and its row: the item's id changes when the service confirms it. */
export const itemKey = ({ localId, id }: ItemIds): string => localId ?? id;

/** Identifies one text of one item. */
export const editKey = (item: ItemIds, field: 'title' | 'quantity'): string => `${field} ${itemKey(item)}`;

type Edit = {
  readonly text: string;
  /** `true` once the field has closed. The row shows the typed text until the save settles. */
  readonly isSaving: boolean;
};

/** The edits in progress. Stored outside the rows, so that an edit continues if its row is replaced. */
export function createItemEditing(timers: Timers = systemTimers) {
  const state = createObservableState<{ edits: ReadonlyMap<string, Edit> }>({ edits: new Map() });
  const fields = new Map<string, object>();

  const find = (key: string) => state.get().edits.get(key);
  const isOpen = (key: string) => find(key)?.isSaving === false;
  function setEdit(key: string, edit: Edit) {
    state.set({ edits: new Map(state.get().edits).set(key, edit) });
  }
  function removeEdit(key: string) {
    state.set({ edits: new Map([...state.get().edits].filter(([other]) => other !== key)) });
  }

  return {
    find,
    isOpen,
    /** Whether one of the item's texts is being edited in its row. */
    isEditing: (item: ItemIds): boolean =>
      state.get().edits.size > 0 && (isOpen(editKey(item, 'title')) || isOpen(editKey(item, 'quantity'))),
    subscribe: state.subscribe,
    begin(key: string, text: string): void {
      if (!isOpen(key)) setEdit(key, { text, isSaving: false });
    },
    change(key: string, text: string): void {
      if (isOpen(key)) setEdit(key, { text, isSaving: false });
    },
    /** Closes the field and saves the text. Safe to call twice: the return key ends an edit, then the blur does. */
    end(key: string, save: (text: string) => Promise<unknown>): void {
      if (!isOpen(key)) return;
      const saved = { text: trimName(find(key)?.text ?? ''), isSaving: true };
      const finish = () => {
        if (find(key) === saved) removeEdit(key);
      };
      setEdit(key, saved);
      save(saved.text).then(finish, finish);
    },
    /** Registers a field. Returns its cleanup, which calls `onDetached` unless another field continues the edit. */
    attachField(key: string, onDetached: () => void): () => void {
      const field = {};
      fields.set(key, field);
      return () => {
        timers.set(() => {
          if (fields.get(key) !== field) return;
          fields.delete(key);
          onDetached();
        }, 0);
      };
    },
  };
}

export const itemEditing = createItemEditing();

/** `undefined` while the text isn't being edited. */
export const useEdit = (key: string): Edit | undefined =>
  useSyncExternalStore(itemEditing.subscribe, () => itemEditing.find(key));
