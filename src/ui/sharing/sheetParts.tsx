/** Small components of the sharing sheets. */
import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { Text } from '~/ui/kit/text/Text';

type HeadingProps = { title: string; detail?: string | undefined; isInline?: boolean };

/** The title of a sheet. `detail` is the time when the link was last shared. */
export const SheetHeading = ({ title, detail, isInline = false }: HeadingProps) => (
  <View style={[styles().heading, isInline && styles().inlineHeading]}>
    <Text style={styles().title} role="heading">
      {title}
    </Text>
    {detail !== undefined && <Text style={[styles().detail, isInline && styles().inlineDetail]}>{detail}</Text>}
  </View>
);

export const SectionHeading = ({ title }: { title: string }) => (
  <View style={styles().section}>
    <Text style={styles().sectionTitle} role="heading">
      {title}
    </Text>
  </View>
);

export const Divider = ({ indent = 16 }: { indent?: number }) => (
  <View style={[styles().divider, { marginStart: indent }]} />
);

export const SmallSpinner = () => (
  <View style={styles().spinner}>
    <PlatformProgressIndicator size={{ android: 'Small', ios: 'small' }} />
  </View>
);

const styles = themed((theme) => ({
  heading: {
    paddingHorizontal: 18,
    paddingTop: 13,
    paddingBottom: 12,
    // Adds up to three points with the line below every title.
    borderBottomWidth: 2,
    borderBottomColor: theme.secondaryBorderColor,
  },
  inlineHeading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
  title: { color: theme.noResultsTextColor, fontFamily: theme.fontFamilyBold, fontSize: 18, lineHeight: 24 },
  detail: { color: theme.aisleDetailsTextColor, fontFamily: theme.fontFamilyMedium, fontSize: 12, lineHeight: 16 },
  inlineDetail: { fontSize: 11, lineHeight: 14 },
  section: {
    minHeight: 33,
    justifyContent: 'center',
    paddingHorizontal: 18,
    backgroundColor: theme.sectionHeaderBackgroundColor,
  },
  sectionTitle: {
    color: theme.aisleDetailsTextColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 12,
    lineHeight: 16,
  },
  divider: { marginEnd: 16, borderTopWidth: 1.5, borderTopColor: theme.secondaryBorderColor },
  spinner: { alignSelf: 'center', marginStart: 8 },
}));
