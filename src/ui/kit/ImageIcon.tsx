import { type ComponentProps, memo } from 'react';
import { Image, type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { getImageManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { touchTargetFor } from './touchTarget';

const DEFAULT_IMAGE_SIZE = 21;
export const DEFAULT_HEIGHT = DEFAULT_IMAGE_SIZE;
export const DEFAULT_WIDTH = DEFAULT_IMAGE_SIZE;

type ImageIconProps = { image: ImageKey; styles?: StyleProp<ViewStyle> };

export const ImageIcon = memo(function ImageIcon({ image, styles }: ImageIconProps) {
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <View style={styles}>
      <Image source={{ uri: getImageUri(image) }} style={getImageStyle(image, baseStyles.image)} />
    </View>
  );
});

type ClickableImageIconProps = ImageIconProps &
  Pick<ComponentProps<typeof TouchableOpacity>, 'onPressIn' | 'ref'> & {
    onPress: () => void;
    accessibilityLabel: string;
  };

export const ClickableImageIcon = memo(function ClickableImageIcon({
  image,
  styles,
  accessibilityLabel,
  ...touchable
}: ClickableImageIconProps) {
  return (
    <View style={[baseStyles.box, styles]}>
      <TouchableOpacity
        style={baseStyles.touchArea}
        accessibilityLabel={accessibilityLabel}
        accessibilityRole="button"
        {...touchable}
      >
        <ImageIcon image={image} styles={baseStyles.box} />
      </TouchableOpacity>
    </View>
  );
});

const baseStyles = StyleSheet.create({
  image: { width: DEFAULT_WIDTH, height: DEFAULT_HEIGHT },
  box: { width: DEFAULT_WIDTH, height: DEFAULT_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  touchArea: touchTargetFor(DEFAULT_IMAGE_SIZE),
});
