import { type ReactNode, useRef, useState } from 'react';
import { Image, TouchableOpacity, View } from 'react-native';
import { FTUX_SEGMENTS_ID, getContentId, recordFTUXBIMetrics } from '~/actions/tour/ftux';
import { useInsets } from '~/platform/insets';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme, getImageManager, getLocalizationManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { themed } from '~/resources/themed';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ModalLayer } from '~/ui/kit/ModalLayer';
import { PageDots, Pager, type PagerRef } from '~/ui/kit/Pager';
import { Text } from '~/ui/kit/text/Text';
import { FtuxPage } from './FtuxPage';
import { tourPages } from './tourPages';

type Props = { onFinish: () => void; onDismiss: (page: number) => void };

/** The tour, over the whole screen. */
export function FtuxFullPage({ onFinish, onDismiss }: Props) {
  const dispatch = useAppDispatch();
  const pager = useRef<PagerRef>(null);
  const [current, setCurrent] = useState(0);
  /** The page that a button leads to. A change to any other page was a swipe. */
  const requestedPage = useRef<number>(undefined);

  const record = (eventName: string, page: number, clickEventType?: string) =>
    dispatch(recordFTUXBIMetrics(eventName, { contentId: getContentId(FTUX_SEGMENTS_ID.ALL, page), clickEventType }));

  function goToPage(page: number) {
    requestedPage.current = page;
    pager.current?.goToPage(page);
  }
  function goForward() {
    record(EVENT.CLICK_FTUX_START_BUTTON, 1);
    record(EVENT.LOAD_FTUX, 2);
    goToPage(current + 1);
  }
  function goBack() {
    record(EVENT.NAVIGATE_FTUX, 2, EVENT.CLICK_BACK_BUTTON);
    goToPage(current - 1);
  }
  function onPageChange(page: number) {
    const isSwipe = requestedPage.current !== page;
    requestedPage.current = undefined;
    setCurrent(page);
    if (!isSwipe) return;
    if (page < current) return record(EVENT.NAVIGATE_FTUX, 1, 'SWIPE_PREVIOUS');
    record(EVENT.NAVIGATE_FTUX, 2, 'SWIPE_NEXT');
    record(EVENT.LOAD_FTUX, 2);
  }

  const pages = tourPages();
  const close = () => onDismiss(current);
  return (
    <ModalLayer isVisible animationType="fade" onRequestClose={close}>
      <WholeScreen>
        <Header onBack={current > 0 ? goBack : undefined} onClose={close} />
        <Pagination totalPages={pages.length} currentIndex={current} />
        <Pager
          ref={pager}
          onPageChange={onPageChange}
          pages={pages.map((page, index) => (
            <FtuxPage key={page.image} {...page} onPress={index === pages.length - 1 ? onFinish : goForward} />
          ))}
        />
      </WholeScreen>
    </ModalLayer>
  );
}

/** Keeps clear of the phone's bars: the layer is drawn under them, even if the page isn't. */
function WholeScreen({ children }: { children: ReactNode }) {
  const { top, bottom } = useInsets();
  return <View style={[styles().tour, { paddingTop: top, paddingBottom: bottom }]}>{children}</View>;
}

function Header({ onBack, onClose }: { onBack: (() => void) | undefined; onClose: () => void }) {
  const { NSL_FTUXV2_TOP_TITLE, HEADING_ACCESSIBILITY_TEXT, NSL_BACK, CLOSE } = getLocalizedConstants();
  return (
    <View style={styles().header}>
      <View style={styles().button}>
        {onBack && <IconButton image="FTUX_BACK_IMAGE" label={NSL_BACK} testID="back_button" onPress={onBack} />}
      </View>
      <Text
        style={styles().title}
        maxFontSizeMultiplier={1.4}
        role="heading"
        accessibilityLabel={`${NSL_FTUXV2_TOP_TITLE}. ${HEADING_ACCESSIBILITY_TEXT}`}
        testID="top_title"
      >
        {NSL_FTUXV2_TOP_TITLE}
      </Text>
      <IconButton image="FTUX_DISMISS_IMAGE" label={CLOSE} testID="dismiss_button" onPress={onClose} />
    </View>
  );
}

type IconButtonProps = { image: ImageKey; label: string; testID: string; onPress: () => void };

function IconButton({ image, label, testID, onPress }: IconButtonProps) {
  const { ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  return (
    <TouchableOpacity
      style={styles().button}
      accessibilityRole="button"
      accessibilityLabel={[label, ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE].join('. ')}
      testID={testID}
      onPress={onPress}
    >
      <Image source={{ uri: getImageManager().getImbraUri(image) }} style={styles().icon} />
    </TouchableOpacity>
  );
}

function Pagination({ totalPages, currentIndex }: { totalPages: number; currentIndex: number }) {
  const position = { index: String(currentIndex + 1), totalPage: String(totalPages) };
  return (
    <View
      style={styles().dots}
      pointerEvents="none"
      accessible
      accessibilityLabel={getLocalizationManager().getLocalizedStrings(
        'nsl_ftuxPage_pagination_accessibilityText',
        position,
      )}
    >
      <PageDots count={totalPages} current={currentIndex} activeColor={currentTheme().primaryTextColor} />
    </View>
  );
}

const iconSize = 16;

const styles = themed((theme) => ({
  tour: { flex: 1, backgroundColor: theme.backgroundColor },
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  title: {
    flex: 1,
    color: theme.secondaryHeaderColor,
    lineHeight: 20,
    letterSpacing: 0.5,
    textAlign: 'center',
  },
  button: { width: 50, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: iconSize, height: iconSize },
  dots: { height: 24, justifyContent: 'center' },
}));
