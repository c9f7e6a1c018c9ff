/** On phones the platform itself draws texts in the size that the customer chose. */
export { Text } from 'react-native';
