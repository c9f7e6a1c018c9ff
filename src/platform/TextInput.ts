/** On phones the platform itself draws what is typed in the size that the customer chose. */
export { TextInput } from 'react-native';
