import { useEffect, useRef, useState } from 'react';
import { onUpdateListItemNote } from '~/actions/items/changeItems';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useLatest } from '~/ui/kit/useLatest';

/** The draft of an item's note. Call `save` when the customer stops typing; it also runs on unmount. */
export function useNote(item: ListItem) {
  const dispatch = useAppDispatch();
  const { note = '', version } = item;
  const [text, setText] = useState(note);
  const draft = useRef({ text: note, saved: note });
  const type = (typed: string) => {
    draft.current.text = typed;
    setText(typed);
  };

  const save = () => {
    const { saved } = draft.current;
    const trimmed = draft.current.text.trim();
    draft.current.saved = trimmed;
    type(trimmed);
    if (trimmed === saved) return;
    void dispatch(onUpdateListItemNote(item, trimmed)).then((isSaved) => {
      // The field still shows the text: let the next `save` send it again.
      if (!isSaved && draft.current.saved === trimmed) draft.current.saved = saved;
    });
  };
  const latest = useLatest(save);
  useEffect(() => () => latest.current(), [latest]);

  // Take over a note from another device only while nothing unsaved is in the field.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new version matters.
  useEffect(() => {
    if (draft.current.text.trim() === draft.current.saved) type(note);
    draft.current.saved = note;
  }, [version]);

  return { text, type, save };
}
