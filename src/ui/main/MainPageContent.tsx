import { SectionList, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import { currentListNameSelector } from '~/state/selectors/currentList';
import { listDataSelector } from '~/state/selectors/listPage';
import { Text } from '~/uikit/Text';
import { MessageBanner } from './MessageBanner';

export type MainPageContentProps = {
  /** When the host put the screen up, and when it was asked to. */
  readonly appMountTime?: number | undefined;
  readonly initialIngressTime?: number | undefined;
  /** The customer waits for the page; else it loads in the background. */
  readonly isLoadApp: boolean;
};

/** The current list, to look at. */
export function MainPageContent(_: MainPageContentProps) {
  const name = useSelector(currentListNameSelector);
  const sections = useSelector(listDataSelector);
  const isOnline = useSelector(isOnlineSelector);
  return (
    <View style={styles().page}>
      {!isOnline && <MessageBanner />}
      <Text style={styles().name} role="heading">
        {name}
      </Text>
      <SectionList
        sections={sections}
        keyExtractor={({ id }) => id}
        renderSectionHeader={({ section: { title, data } }) =>
          title && data.length > 0 ? <Text style={styles().section}>{title}</Text> : null
        }
        renderItem={({ item }) => <Row item={item} />}
        stickySectionHeadersEnabled={false}
      />
    </View>
  );
}

const Row = ({ item: { value, completed } }: { item: DisplayItem }) => (
  <Text style={[styles().item, completed && styles().completed]}>{value}</Text>
);

const edge = 18;
const styles = themed((theme) => ({
  page: { flex: 1, backgroundColor: theme.backgroundColor },
  name: {
    color: theme.headerColor,
    fontFamily: theme.fontFamilyMedium,
    fontSize: 22,
    lineHeight: 26,
    paddingHorizontal: edge,
    paddingVertical: 15,
  },
  section: {
    backgroundColor: theme.sectionBackground,
    color: theme.sectionColor,
    fontSize: 16,
    lineHeight: 20,
    paddingHorizontal: edge,
    paddingVertical: 6,
  },
  item: {
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 20,
    paddingHorizontal: edge,
    paddingVertical: 14,
  },
  completed: { color: theme.primaryStrikethroughColor, textDecorationLine: 'line-through' },
}));
