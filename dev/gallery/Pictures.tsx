import { Image, StyleSheet, View } from 'react-native';
import { getImages } from '~/host/images';
import { getImageManager } from '~/resources/current';
import type { ImageKey, ImageSize } from '~/resources/imageTypes';
import { Specimen } from './Specimen';

type Shown = { name: string; uri: string; size: ImageSize };

const usual: ImageSize = { width: 16, height: 16 };
const isSmall = ({ size }: Shown) => size.width <= 80;

/** Every picture in its own size; the small ones also twice and three times as large, on light and on dark ground. */
export function Pictures() {
  const own = picturesOfCore();
  return (
    <>
      <Specimen name="The core's">
        <Grounds pictures={own.filter(isSmall)} />
      </Specimen>
      <Specimen name="The chain's, in their place">
        <Grounds pictures={picturesOfChain()} />
      </Specimen>
      <Specimen name="Large ones">
        {own.map((picture) => !isSmall(picture) && <Picture key={picture.name} {...picture} />)}
      </Specimen>
    </>
  );
}

function picturesOfCore(): Shown[] {
  const { ImageLookUpMap, getImbraUri } = getImageManager();
  return Object.entries(ImageLookUpMap).map(([name, { uri, style = usual }]) => ({
    name,
    uri: uri || getImbraUri(name as ImageKey),
    size: style,
  }));
}

function picturesOfChain(): Shown[] {
  const { ImageLookUpMap } = getImageManager();
  return Object.entries(getImages()).map(([name, { uri = '', style }]) => ({
    name,
    uri,
    size: style ?? ImageLookUpMap[name as ImageKey].style ?? usual,
  }));
}

const Grounds = ({ pictures }: { pictures: readonly Shown[] }) =>
  [styles.light, styles.dark].map((ground) => (
    <View key={ground.backgroundColor} style={[styles.ground, ground]}>
      {pictures.map((picture) => (
        <View key={picture.name} style={styles.sizes}>
          {[1, 2, 3].map((scale) => (
            <Picture key={scale} {...picture} scale={scale} />
          ))}
        </View>
      ))}
    </View>
  ));

function Picture({ name, uri, size, scale = 1 }: Shown & { scale?: number }) {
  const { width, height, resizeMode } = size;
  return (
    <Image
      accessibilityLabel={name}
      source={{ uri }}
      resizeMode={resizeMode}
      style={{ width: scale * width, height: scale * height }}
    />
  );
}

const styles = StyleSheet.create({
  ground: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, padding: 16 },
  light: { backgroundColor: 'white' },
  dark: { backgroundColor: '#434343' },
  sizes: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
