import { registerScreen } from '~/host/entry';
import { silenceConsole } from '~/host/silenceConsole';

silenceConsole();
registerScreen();
