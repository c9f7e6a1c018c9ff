/** The phone bundle of an app that switches on what the chain's leaves off. Its settings come from the phone. */
import { NativeModules } from 'react-native';
import { createSignInPrompt } from '../host/account';
import { createCallLog } from '../host/callLog';
import { registerScreen } from '../host/registerCustomHost';

registerScreen(() => NativeModules.CustomHost.settings, createSignInPrompt(), createCallLog());
