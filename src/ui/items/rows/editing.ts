import { useSyncExternalStore } from 'react';
import { createObservableState } from '~/core/observableState';
import type { Timers } from '~/platform/interfaces';
import { systemTimers } from '~/platform/time';
import type { ListItem } from '~/sdk/model/lists';

type ItemIds = Pick<ListItem, 'id' | 'localId'>;

/** Follows an item from row to row: its id changes when the service hears of it. Good as the key of its row, too. */
export const itemKey = ({ localId, id }: ItemIds): string => localId ?? id;

/** Names one text of one item. */
export const editKey = (item: ItemIds, field: 'title' | 'quantity'): string => `${field} ${itemKey(item)}`;

type Edit = {
  readonly text: string;
  /** The edit is over. What was typed stands in the row until the list has it. */
  readonly isSaving?: boolean;
};

/** What is being typed into rows. Kept above them, so that a row that is replaced goes on with its edit. */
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
    subscribe: state.subscribe,
    begin(key: string, text: string): void {
      if (!isOpen(key)) setEdit(key, { text, isSaving: false });
    },
    change(key: string, text: string): void {
      if (isOpen(key)) setEdit(key, { text, isSaving: false });
    },
    /** Only the first end of an edit counts: the return key ends it, and then the field loses the focus as well. */
    end(key: string, save: (text: string) => Promise<unknown>): void {
      if (!isOpen(key)) return;
      const saved = { text: find(key)?.text.trim() ?? '', isSaving: true };
      const finish = () => {
        if (find(key) === saved) removeEdit(key);
      };
      setEdit(key, saved);
      save(saved.text).then(finish, finish);
    },
    /** A field shows the text. When it has gone and no other row goes on with it, `onDetached` is called. */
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

/** `undefined` while the text is not being edited. */
export const useEdit = (key: string): Edit | undefined =>
  useSyncExternalStore(itemEditing.subscribe, () => itemEditing.find(key));
