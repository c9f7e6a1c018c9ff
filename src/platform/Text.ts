/** Phones scale text to the customer's chosen size by themselves. */
export { Text } from 'react-native';
