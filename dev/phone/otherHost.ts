/** The phone bundle of an app that switches on what the chain's leaves off. Its settings come from the phone. */
import { NativeModules } from 'react-native';
import { createSignInPrompt } from '../host/account';
import { createCallLog } from '../host/calls';
import { registerScreen } from '../host/registerOwnHost';

registerScreen(() => NativeModules.OtherHost.settings, createSignInPrompt(), createCallLog());
