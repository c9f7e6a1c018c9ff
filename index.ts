import { registerScreen } from '~/host/entry';
import { silenceConsole } from '~/host/silenceConsole';

if (!__DEV__) silenceConsole();
registerScreen();
