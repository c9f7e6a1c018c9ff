import { memo } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import { ShareIconWrapper } from '~/ui/sharing/ShareIconWrapper';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { usePageInset } from '../pageInset';
import { clmSubnavHeight } from '../top/topBarSelectors';
import { MoreOptions } from './MoreOptions';
import { headerIconStyleName, mainPageHeaderStyles } from './mainPageHeaderStyles';

/** The list's name, with the buttons that share the list and open its menu. */
const MainPageHeader = memo(function MainPageHeader() {
  const styles = mainPageHeaderStyles();
  const paddingEnd = usePageInset();
  const iconStyleName = useSelector(headerIconStyleName);
  const bannerPaddingTopOffset = useSelector(clmSubnavHeight);
  return (
    <View style={[styles.row, { paddingEnd }]}>
      <ComponentInjector inject={{ name: 'MainPageHeaderLogo', passThroughProps: {} }} />
      <ComponentInjector inject={{ name: 'MainPageHeaderListTitle', passThroughProps: {} }} />
      <View style={styles.buttons}>
        <ShareIconWrapper style={[styles.share, styles[iconStyleName]]} {...{ bannerPaddingTopOffset }} />
        <MoreOptions />
      </View>
    </View>
  );
});

export const MainPageHeaderWithErrorBoundary = withReportingBoundary('MainPageHeader', MainPageHeader);
