/** Lets other views open the field for a new item, such as the hint of an empty list. */
import { useEffect } from 'react';
import { useLatest } from '~/ui/kit/useLatest';

let open: (() => void) | undefined;

/** Does nothing while the page has no such field. */
export const openItemField = () => open?.();

/** Call it in the row that contains the field. */
export function useItemFieldOpener(onOpen: () => void): void {
  const latest = useLatest(onOpen);
  useEffect(() => {
    const own = () => latest.current();
    open = own;
    return () => {
      if (open === own) open = undefined;
    };
  }, [latest]);
}
