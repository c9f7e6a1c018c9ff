import { Pressable, View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { useAppDispatch } from '~/ui/kit/appStore';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { EditableTitle } from './EditableTitle';
import { editKey, useEdit } from './editing';
import { changeQuantity, quantityText, tapToEdit } from './rowActions';
import type { RowConfig } from './rowConfig';
import { rowDetails } from './rowDetails';
import { SpeakerAttributionText } from './SpeakerAttributionText';

type Props = {
  item: DisplayItem;
  config: RowConfig;
  /** Called on a tap on the quantity. If `undefined`, the tap edits the quantity. */
  openMenu: (() => void) | undefined;
};

/** The line below an item's name. */
export function RowDetailLine({ item, config, openMenu }: Props) {
  const isQuantityEdited = useEdit(editKey(item, 'quantity')) !== undefined;
  const details = rowDetails(item, config, isQuantityEdited);
  const { brandId, displayInStoreView, isJ4InstoreModeEnabled } = config;
  const hasAisle = item.formattedLocation !== undefined;
  const speaker = details.isSpeakerShown && <SpeakerAttributionText item={item} config={config} />;
  // Skip the wrapper for most rows: it adds up in a long list.
  if (!details.isBadgeShown && !details.isQuantityShown && !hasAisle) return speaker;
  return (
    <View style={styles().line}>
      {details.isBadgeShown && <NewItemBadge item={item} />}
      {details.isQuantityShown && <Quantity item={item} openMenu={openMenu} />}
      {details.isSeparatorShown && <Text style={styles().detail}>{' / '}</Text>}
      {speaker}
      {hasAisle && (
        <ComponentInjector
          inject={{
            name: 'AisleLocationText',
            passThroughProps: { item, brandId, displayInStoreView, isJ4InstoreModeEnabled },
          }}
        />
      )}
    </View>
  );
}

const NewItemBadge = ({ item }: { item: DisplayItem }) => (
  <Text style={styles().badge} testID={item.value + TESTID.NEW_ITEM_BADGE}>
    ●
  </Text>
);

function Quantity({ item, openMenu }: Pick<Props, 'item' | 'openMenu'>) {
  const dispatch = useAppDispatch();
  const { NSL_SHORT_QUANTITY, NSL_QUANTITY } = getLocalizedConstants();
  return (
    <Pressable
      style={styles().line}
      accessible={false}
      tabIndex={-1}
      onPress={openMenu ?? (() => dispatch(tapToEdit(item, 'quantity')))}
    >
      <Text style={styles().detail} aria-label={NSL_QUANTITY}>
        {`${NSL_SHORT_QUANTITY}: (`}
      </Text>
      <EditableTitle
        editKey={editKey(item, 'quantity')}
        text={quantityText(item)}
        label={NSL_QUANTITY}
        style={styles().detail}
        fieldStyle={styles().quantityField}
        maxLength={3}
        keyboardType="numeric"
        shouldSelectText
        save={(text) => dispatch(changeQuantity(item, text))}
        testID={quantityText(item) + TESTID.ROW_TITLE}
      />
      <Text style={styles().detail}>)</Text>
    </Pressable>
  );
}

const styles = themed((theme) => ({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  detail: { color: '#767676', fontSize: 10, lineHeight: 14 },
  quantityField: { width: 24, textAlign: 'center' },
  badge: {
    marginEnd: 5,
    color: theme.newItemBadgeColor,
    fontFamily: theme.fontFamilyItalic,
    fontSize: 10,
    lineHeight: 14,
  },
}));
