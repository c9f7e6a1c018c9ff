import type { Clock } from '~/platform/interfaces';
import { systemClock } from '~/platform/time';
import type { Sheet } from './sheet';
import type { BottomSheetOptions, SheetContent } from './sheetOptions';

/** Its functions don't need `this`, and do nothing while no `BottomSheet` is mounted. */
export type BottomSheetInterface = {
  setBottomSheetRef: (sheet: Sheet | null) => void;
  /** Opens the sheet with this content, or replaces the content of an open sheet. */
  renderBottomSheet: (content: SheetContent, options?: BottomSheetOptions) => void;
  /**
   * Closes an open sheet, and reopens a closed one with its last content. To close the sheet after an action, use the
   * `close` prop of the content: if the customer has closed the sheet in the meantime, a toggle would reopen it.
   */
  toggleBottomSheet: () => Promise<void>;
  resizeBottomSheet: (fraction: number) => Promise<void>;
  onHideBottomsheet: () => void;
  /** When the sheet last began to close, in epoch milliseconds. */
  getTimestampToHideBottomsheet: () => number;
};

export function createBottomSheetManager(clock: Clock = systemClock): BottomSheetInterface {
  let sheet: Sheet | null = null;
  let hiddenAt = clock.now();
  return {
    setBottomSheetRef(current) {
      sheet = current;
    },
    renderBottomSheet: (content, options) => sheet?.renderBottomSheet(content, options),
    toggleBottomSheet: async () => sheet?.toggleVisibility(),
    resizeBottomSheet: async (fraction) => sheet?.resizeBottomSheet(fraction),
    onHideBottomsheet() {
      hiddenAt = clock.now();
    },
    getTimestampToHideBottomsheet: () => hiddenAt,
  };
}

export const bottomSheetManager = createBottomSheetManager();
