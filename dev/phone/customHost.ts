/**
 * Entry of a phone bundle with a custom host, for features that the chain's app leaves off. The simulated phone passes
 * the settings.
 */
import { NativeModules } from 'react-native';
import { createSignInPrompt } from '../host/account';
import { createCallLog } from '../host/callLog';
import { registerScreen } from '../host/registerCustomHost';

registerScreen(() => NativeModules.CustomHost.settings, createSignInPrompt(), createCallLog());
