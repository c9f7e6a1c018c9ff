import type { ComponentProps } from 'react';
import { TouchableOpacity, View } from 'react-native';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { SmallSpinner } from './sheetParts';

type Props = ComponentProps<typeof TouchableOpacity> & {
  sharedAt: string;
  title: string;
  isBusy: boolean;
};

/** Shows when the list was shared, and a link to stop sharing or to leave. Only the link can be tapped. */
export const ShareManagementRow = ({ sharedAt, title, isBusy, ...touchable }: Props) => (
  <View style={styles().row}>
    <Text style={styles().sharedAt}>{sharedAt}</Text>
    <View style={styles().end}>
      {isBusy && <SmallSpinner />}
      <TouchableOpacity style={styles().link} accessibilityRole="button" {...touchable}>
        <Text style={styles().linkText}>{title}</Text>
      </TouchableOpacity>
    </View>
  </View>
);

const styles = themed((theme) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingHorizontal: 18,
  },
  sharedAt: {
    color: theme.preferenceTitleTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 20,
  },
  end: { flexShrink: 1, flexDirection: 'row', marginStart: 'auto' },
  link: { flexShrink: 1, minHeight: 44, justifyContent: 'center', marginStart: 8 },
  linkText: {
    color: theme.clickableTextColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 15,
    lineHeight: 20,
    textDecorationLine: 'underline',
  },
}));
