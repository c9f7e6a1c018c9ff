import { memo } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { ShareIconWrapper } from '~/sharing/ShareIconWrapper';
import { withReportingBoundary } from '~/uikit/withReportingBoundary';
import { usePageInset } from '../pageInset';
import { ComponentInjector } from '../registry/ComponentInjector';
import { clmSubnavHeight } from '../top/aboveHeader';
import { MoreOptions } from './MoreOptions';
import { headerIconTop, mainPageHeaderStyles } from './mainPageHeaderStyles';

/** The list's name, and what can be done with the list as a whole. */
const MainPageHeader = memo(function MainPageHeader() {
  const styles = mainPageHeaderStyles();
  const paddingEnd = usePageInset();
  const iconTop = useSelector(headerIconTop);
  const bannerPaddingTopOffset = useSelector(clmSubnavHeight);
  return (
    <View style={[styles.row, { paddingEnd }]}>
      <ComponentInjector inject={{ name: 'MainPageHeaderLogo', passThroughProps: {} }} />
      <ComponentInjector inject={{ name: 'MainPageHeaderListTitle', passThroughProps: {} }} />
      <View style={styles.buttons}>
        <ShareIconWrapper style={[styles.share, styles[iconTop]]} {...{ bannerPaddingTopOffset }} />
        <MoreOptions />
      </View>
    </View>
  );
});

export const MainPageHeaderWithErrorBoundary = withReportingBoundary('MainPageHeader', MainPageHeader);
