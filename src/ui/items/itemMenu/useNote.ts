import { useEffect, useRef, useState } from 'react';
import { onUpdateListItemNote } from '~/actions/items/changeItems';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useLatest } from '~/ui/kit/useLatest';

/** The note of an item while somebody writes it. It is saved when they end, and when it goes away before that. */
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
      // The words still stand in the field: they get another try when the customer ends once more.
      if (!isSaved && draft.current.saved === trimmed) draft.current.saved = saved;
    });
  };
  const latest = useLatest(save);
  useEffect(() => () => latest.current(), [latest]);

  // Whatever others change meanwhile, only what is saved already gives way to it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version is what counts.
  useEffect(() => {
    if (draft.current.text.trim() === draft.current.saved) type(note);
    draft.current.saved = note;
  }, [version]);

  return { text, type, save };
}
