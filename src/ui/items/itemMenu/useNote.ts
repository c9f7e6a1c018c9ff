import { useEffect, useRef, useState } from 'react';
import { onUpdateListItemNote } from '~/actions/items/changeItems';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { useLatest } from '~/ui/kit/useLatest';

/**
 * The draft of an item's note. Call `save` when the customer stops typing. The note is also saved on unmount, and when
 * the customer leaves the app: the system may end an app in the background.
 */
export function useNote(item: ListItem) {
  const dispatch = useAppDispatch();
  const { lifecycle } = useServices();
  const { note = '', version } = item;
  const [text, setText] = useState(note);
  const draft = useRef({ text: note, saved: note });
  const type = (typed: string) => {
    draft.current.text = typed;
    setText(typed);
  };

  const send = () => {
    const { saved } = draft.current;
    const trimmed = draft.current.text.trim();
    draft.current.saved = trimmed;
    if (trimmed === saved) return;
    void dispatch(onUpdateListItemNote(item, trimmed)).then((isSaved) => {
      // The field still shows the text: let the next `save` send it again.
      if (!isSaved && draft.current.saved === trimmed) draft.current.saved = saved;
    });
  };
  const save = () => {
    send();
    type(draft.current.text.trim());
  };
  const latestSend = useLatest(send);
  useEffect(() => {
    const unsubscribe = lifecycle.subscribe((status) => status !== 'active' && latestSend.current());
    return () => {
      unsubscribe();
      latestSend.current();
    };
  }, [lifecycle, latestSend]);

  // Take over a note from another device only while nothing unsaved is in the field. Skip the note saved from here: the
  // customer may have typed a space after it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new version matters.
  useEffect(() => {
    if (draft.current.text.trim() === draft.current.saved && note !== draft.current.saved) type(note);
    draft.current.saved = note;
  }, [version]);

  return { text, type, save };
}
