/** Phones scale text fields to the customer's chosen size by themselves. */
export { TextInput } from 'react-native';
