import { StyleSheet, View } from 'react-native';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { Text } from '~/ui/kit/text/Text';
import { people } from './account';

/** Stands for the sign-in page that an app shows to a signed-out customer. */
export function SignedOutPage() {
  return (
    <View style={styles.page}>
      <Text style={styles.title} accessibilityRole="header">
        Nobody is signed in
      </Text>
      {Object.entries(people).map(([user, { givenName }]) => (
        <BlockButton key={user} text={`Sign in as ${givenName}`} onPress={() => window.devHost.set({ user })} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: 32 },
  title: { fontSize: 22, lineHeight: 26, textAlign: 'center' },
});
