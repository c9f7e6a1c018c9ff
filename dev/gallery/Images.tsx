import { Image, StyleSheet, View } from 'react-native';
import { getImages } from '~/host/images';
import { getImageManager } from '~/resources/current';
import type { ImageKey, ImageSize } from '~/resources/imageTypes';
import { Example } from './Example';

type ShownImage = { name: string; uri: string; size: ImageSize };

const usual: ImageSize = { width: 16, height: 16 };
const isSmall = ({ size }: ShownImage) => size.width <= 80;

/** Every picture in its own size; the small ones also twice and three times as large, on light and on dark ground. */
export function Images() {
  const own = getCoreImages();
  return (
    <>
      <Example name="The core's">
        <OnLightAndDark pictures={own.filter(isSmall)} />
      </Example>
      <Example name="The chain's, in their place">
        <OnLightAndDark pictures={getHostImages()} />
      </Example>
      <Example name="Large ones">
        {own.map((picture) => !isSmall(picture) && <ScaledImage key={picture.name} {...picture} />)}
      </Example>
    </>
  );
}

function getCoreImages(): ShownImage[] {
  const { ImageLookUpMap, getImbraUri } = getImageManager();
  return Object.entries(ImageLookUpMap).map(([name, { uri, style = usual }]) => ({
    name,
    uri: uri || getImbraUri(name as ImageKey),
    size: style,
  }));
}

function getHostImages(): ShownImage[] {
  const { ImageLookUpMap } = getImageManager();
  return Object.entries(getImages()).map(([name, { uri = '', style }]) => ({
    name,
    uri,
    size: style ?? ImageLookUpMap[name as ImageKey].style ?? usual,
  }));
}

const OnLightAndDark = ({ pictures }: { pictures: readonly ShownImage[] }) =>
  [styles.light, styles.dark].map((ground) => (
    <View key={ground.backgroundColor} style={[styles.ground, ground]}>
      {pictures.map((picture) => (
        <View key={picture.name} style={styles.sizes}>
          {[1, 2, 3].map((scale) => (
            <ScaledImage key={scale} {...picture} scale={scale} />
          ))}
        </View>
      ))}
    </View>
  ));

function ScaledImage({ name, uri, size, scale = 1 }: ShownImage & { scale?: number }) {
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
