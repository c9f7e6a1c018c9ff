import type { Clock } from '~/platform/interfaces';
import { systemClock } from '~/platform/time';
import type { Sheet } from './sheet';
import type { BottomSheetOptions, SheetContent } from './sheetOptions';

/** Every operation also works when it is handed on by itself. Without a sheet on screen they do nothing. */
export type BottomSheetInterface = {
  setBottomSheetRef: (sheet: Sheet | null) => void;
  /** Shows the content, in place of what the sheet may already show. */
  renderBottomSheet: (content: SheetContent, options?: BottomSheetOptions) => void;
  /**
   * Hides a shown sheet; shows a hidden one again with its last content. To close after an action, use the `close` that
   * the content is given: the customer may have been faster.
   */
  toggleBottomSheet: () => Promise<void>;
  resizeBottomSheet: (fraction: number) => Promise<void>;
  onHideBottomsheet: () => void;
  /** When the sheet last began to hide, in milliseconds since 1970. */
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

/** The one bottom sheet of the screen. */
export const bottomSheetManager = createBottomSheetManager();
