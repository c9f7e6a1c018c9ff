import { SectionList } from 'react-native';
import { useSelector } from 'react-redux';
import { themed } from '~/resources/themed';
import { listDataSelector } from '~/state/selectors/listPage';
import { Text } from '~/uikit/Text';

/** The current list, to look at, until the list page stands. */
export function PlainList() {
  return (
    <SectionList
      sections={useSelector(listDataSelector)}
      keyExtractor={({ id }) => id}
      renderSectionHeader={({ section: { title, data } }) =>
        title && data.length > 0 ? <Text style={styles().section}>{title}</Text> : null
      }
      renderItem={({ item: { value } }) => <Text style={styles().item}>{value}</Text>}
      stickySectionHeadersEnabled={false}
    />
  );
}

const styles = themed((theme) => ({
  section: { backgroundColor: theme.sectionBackground, paddingHorizontal: 18, paddingVertical: 6 },
  item: { fontFamily: theme.fontFamilyBold, fontSize: 15, paddingHorizontal: 18, paddingVertical: 14 },
}));
