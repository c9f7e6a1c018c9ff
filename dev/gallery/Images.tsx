import { Image, StyleSheet, View } from 'react-native';
import { getImages } from '~/host/images';
import { getImageManager } from '~/resources/current';
import type { ImageKey, ImageSize } from '~/resources/imageTypes';
import { Example } from './Example';

type ShownImage = { name: string; uri: string; size: ImageSize };

const defaultSize: ImageSize = { width: 16, height: 16 };
const isSmall = ({ size }: ShownImage) => size.width <= 80;

/**
 * Shows every image in its own size. Small ones are also enlarged two and three times, on a light and a dark
 * background.
 */
export function Images() {
  const coreImages = getCoreImages();
  return (
    <>
      <Example name="Icons of the core">
        <OnLightAndDark images={coreImages.filter(isSmall)} />
      </Example>
      <Example name="Replacements by the chain">
        <OnLightAndDark images={getHostImages()} />
      </Example>
      <Example name="Large images">
        {coreImages.map((image) => !isSmall(image) && <ScaledImage key={image.name} {...image} />)}
      </Example>
    </>
  );
}

function getCoreImages(): ShownImage[] {
  const { ImageLookUpMap, getImbraUri } = getImageManager();
  return Object.entries(ImageLookUpMap).map(([name, { uri, style = defaultSize }]) => ({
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
    size: style ?? ImageLookUpMap[name as ImageKey].style ?? defaultSize,
  }));
}

const OnLightAndDark = ({ images }: { images: readonly ShownImage[] }) =>
  [styles.light, styles.dark].map((background) => (
    <View key={background.backgroundColor} style={[styles.background, background]}>
      {images.map((image) => (
        <View key={image.name} style={styles.sizes}>
          {[1, 2, 3].map((scale) => (
            <ScaledImage key={scale} {...image} scale={scale} />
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
  background: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, padding: 16 },
  light: { backgroundColor: 'white' },
  dark: { backgroundColor: '#434343' },
  sizes: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
