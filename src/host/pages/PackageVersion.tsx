import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { HostText } from './HostText';

type Props = { getVersion: () => Promise<string>; onFailure?: () => void; style: StyleProp<TextStyle> };

/** Shows the version of the screen's code in a corner: support asks customers for it. */
export function PackageVersion({ getVersion, onFailure, style }: Props) {
  const [packageVersion, setPackageVersion] = useState('unknown');
  useEffect(() => {
    getVersion().then((version) => setPackageVersion(`v${version}`), onFailure ?? (() => {}));
  }, [getVersion, onFailure]);
  return <HostText style={[styles.corner, style]}>{` ${packageVersion} `}</HostText>;
}

const styles = StyleSheet.create({
  corner: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    paddingStart: 8,
    paddingEnd: 13,
    paddingVertical: 6,
    fontSize: 11,
    lineHeight: 14,
  },
});
