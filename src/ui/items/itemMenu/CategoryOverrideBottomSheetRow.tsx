import { useContext, useState } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { currentDisplayItemSelector } from '~/selectors/currentList';
import { groceryCategoriesPartitionedListSelector } from '~/selectors/listMetadata';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ToastContext } from '~/ui/kit/banners/Toast';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { CollapsibleSection, sectionInset } from '~/ui/kit/rows/CollapsibleSection';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { changeItemCategory } from './changeItemCategory';

/** The item's category. Expands to a choice of all categories of the list. */
export function CategoryOverrideBottomSheetRow({ listItem }: { listItem: DisplayItem }) {
  const dispatch = useAppDispatch();
  const { showToast } = useContext(ToastContext);
  const storedCategory = useSelector(
    (state: IAppState) => (currentDisplayItemSelector(state, listItem) ?? listItem).categoryValue,
  );
  /** The chosen category until the service has responded. */
  const [pendingCategory, setPendingCategory] = useState<string>();
  const category = pendingCategory ?? storedCategory;

  function choose(id: number, name: string) {
    setPendingCategory(name);
    const { value: item } = listItem;
    const hideToast = showToast(
      getLocalizationManager().getLocalizedStrings('nsl_category_override_success', { item, category: name }),
    );
    void dispatch(changeItemCategory(listItem, id)).then((isChanged) => {
      if (!isChanged) hideToast();
      setPendingCategory((latest) => (latest === name ? undefined : latest));
    });
  }

  const texts = getLocalizedConstants();
  return (
    <CollapsibleSection
      shouldCollapse
      titleView={
        <View style={styles().titles}>
          <Text style={styles().title} numberOfLines={1}>
            {texts.NSL_CATEGORY}
          </Text>
          <Text style={styles().category} numberOfLines={1}>
            {category}
          </Text>
        </View>
      }
      contentView={<CategoryOptions category={category} onChoose={choose} />}
      expandAccessibilityLabel={texts.NSL_ACCESSIBILITY_EXPAND_CATEGORY}
      collapseAccessibilityLabel={texts.NSL_ACCESSIBILITY_COLLAPSE_CATEGORY}
    />
  );
}

type OptionsProps = { category: string; onChoose: (id: number, name: string) => void };

function CategoryOptions({ category, onChoose }: OptionsProps) {
  const rows = useSelector(groceryCategoriesPartitionedListSelector);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles().scrollArea}
      contentContainerStyle={styles().rows}
    >
      {rows.map((row) => (
        <View key={row[0]?.id} style={styles().row}>
          {row.map(({ id, value }) => (
            <CategoryOption
              key={id}
              name={value}
              isHighlighted={value === category}
              onPress={() => onChoose(id, value)}
            />
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

type OptionProps = { name: string; isHighlighted: boolean; onPress: () => void };

const CategoryOption = ({ name, isHighlighted, onPress }: OptionProps) => (
  <Pressable
    style={({ pressed }) => [styles().touchArea, pressed && !isHighlighted && styles().pressed]}
    role="radio"
    aria-checked={isHighlighted}
    {...useIntendedPress(() => !isHighlighted && onPress())}
  >
    <View style={[styles().option, isHighlighted && styles().highlighted]}>
      <Text style={[styles().name, isHighlighted && styles().highlightedName]} numberOfLines={1}>
        {name}
      </Text>
    </View>
  </Pressable>
);

const optionHeight = 33;

const styles = themed((theme) => ({
  titles: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { fontSize: 16, lineHeight: 24 },
  category: { flexShrink: 1, color: theme.secondaryTextColor, lineHeight: 20 },

  // Lets the options scroll up to the edges of the screen.
  scrollArea: { marginStart: -sectionInset },
  rows: { flexDirection: 'column', gap: 9, paddingHorizontal: sectionInset },
  row: { flexDirection: 'row', gap: 8 },
  touchArea: touchTargetFor(44, optionHeight),
  pressed: { opacity: 0.5 },
  option: {
    minHeight: optionHeight,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: theme.optionDefaultBorderColor,
    borderRadius: 6,
  },
  highlighted: {
    borderColor: theme.optionHighlightedBorderColor,
    backgroundColor: theme.optionHighlightedBackgroundColor,
  },
  name: { color: theme.secondaryHeaderColor, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  highlightedName: { color: theme.optionHighlightedBorderColor },
}));
