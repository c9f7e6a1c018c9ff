import { Platform } from 'react-native';
import type { Image, ImageKey } from '~/resources/imageTypes';
import { basketWithPlus } from './imageData/basketWithPlus';
import { bin } from './imageData/bin';
import { emptyBox } from './imageData/emptyBox';
import { plus } from './imageData/plus';
import { shareElsewhere } from './imageData/shareElsewhere';
import { shareOnIos } from './imageData/shareOnIos';
import { tickedBox } from './imageData/tickedBox';

const size = (width: number, height = width) => ({ style: { width, height } });

/** Images with which the chain replaces the core's. Those without a size keep the core's size. */
export const getImages = (): Partial<Record<ImageKey, Partial<Image>>> => ({
  ADD_ITEM_ICON: { uri: plus, ...size(16) },
  CHECK_BOX_ICON_SELECTED: { uri: tickedBox },
  CHECK_BOX_ICON_UNSELECTED: { uri: emptyBox },
  // The chain doesn't show the voice assistant's logo.
  NORRA_ICON_IMAGE: { uri: 'data:image/png;base64,', ...size(0) },
  DELETE_ICON: { uri: bin },
  ADD_ITEM_EMPTY_PAGE_ICON: { uri: basketWithPlus },
  SHARE_ICON: Platform.OS === 'ios' ? { uri: shareOnIos, ...size(17, 23) } : { uri: shareElsewhere, ...size(23) },
});
