import { memo } from 'react';
import { ActivityIndicator, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import { Text } from './text/Text';

type PlatformProgressIndicatorProps = { size?: { android: 'Large' | 'Small'; ios: 'large' | 'small' } };

const largest = { android: 'Large', ios: 'large' } as const;

export const PlatformProgressIndicator = memo(function PlatformProgressIndicator({
  size = largest,
}: PlatformProgressIndicatorProps) {
  const isSmall = Platform.OS === 'android' ? size.android === 'Small' : size.ios === 'small';
  return <ActivityIndicator size={isSmall ? 'small' : 'large'} color={currentTheme().toggleButtonOnTintColor} />;
});

type ProgressIndicatorProps = { viewStyle?: StyleProp<ViewStyle>; message?: string };

export const ProgressIndicator = memo(function ProgressIndicator({ viewStyle, message }: ProgressIndicatorProps) {
  return (
    <View style={[styles.column, viewStyle]}>
      <PlatformProgressIndicator />
      <Text style={styles.message}>{message || getLocalizedConstants().LOADING_CONTENT}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  message: { lineHeight: 20, marginTop: 8, textAlign: 'center' },
});
