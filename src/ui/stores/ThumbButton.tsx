import { Image, TouchableOpacity, type TouchableOpacityProps } from 'react-native';
import { getImageManager } from '~/resources/current';
import { touchTargetFor } from '~/ui/kit/touchTarget';

type Props = TouchableOpacityProps & {
  direction: 'UP' | 'DOWN';
  isSelected: boolean;
  size: number;
  onPress: () => void;
};

/** Thumbs up or thumbs down, for a feedback question. */
export const ThumbButton = ({ direction, isSelected, size, ...touchable }: Props) => (
  <TouchableOpacity
    style={touchTargetFor(size)}
    accessibilityRole="button"
    accessibilityLabel={direction === 'UP' ? 'Thumbs up' : 'Thumbs down'}
    accessibilityState={{ selected: isSelected }}
    {...touchable}
  >
    <Image
      source={{ uri: getImageManager().getImageUri(`THUMBS_${direction}_${isSelected ? 'ENABLED' : 'DISABLED'}_ICON`) }}
      style={{ width: size, height: size }}
    />
  </TouchableOpacity>
);
