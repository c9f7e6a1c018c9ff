import { CorvaneUITheme, type Theme } from '~/resources/themes';
import { COLORS } from './pages/brandStyles';

/** Overrides parts of the core's default theme. */
export const GVMShoppingListTheme = {
  ...CorvaneUITheme,
  tooltipTextColor: COLORS.mossGreen,
  primaryTextColor: COLORS.mossGreen,
  rightSwipeBackgroundColor: '#e94646',
} satisfies Partial<Theme>;
