import { useState } from 'react';
import { View } from 'react-native';
import { sendDump } from '~/actions/metrics/sendDump';
import { removeCollaboratorFromList } from '~/actions/sharing/collaborators';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import type { Collaborator } from '~/sdk/model/metadata';
import { textOr } from '~/sdk/model/reading';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { ClickableImageIcon } from '~/uikit/ImageIcon';
import { SheetScrollView } from '~/uikit/sheet/SheetScrollView';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { Text } from '~/uikit/Text';
import { largestTextScale, useTextSize } from '~/uikit/textSize';
import { Divider, SmallSpinner } from './sheetParts';

type Shared = Partial<SheetContentProps> & {
  /** The customer shops from somebody else's list: they see who else does, and can remove nobody. */
  isGuest: boolean;
  tell: (message: string) => void;
};

const MOST_AT_ONCE = 2;

export function CollaboratorList({ collaborators, ...others }: Shared & { collaborators: readonly Collaborator[] }) {
  const { isScrollEnabled, enableBottomSheetSwipe } = others;
  const [rowsHeight, setRowsHeight] = useState(0);
  const textSize = useTextSize(largestTextScale);
  const most = collaborators.length > MOST_AT_ONCE ? 170 * textSize : Number.POSITIVE_INFINITY;
  return (
    <View style={[styles().list, { flexBasis: 40 * textSize, maxHeight: Math.min(rowsHeight, most) }]}>
      <Divider />
      <SheetScrollView
        nestedScrollEnabled
        onContentSizeChange={(_width, height) => setRowsHeight(height)}
        scrollEnabled={isScrollEnabled}
        enableBottomSheetSwipe={enableBottomSheetSwipe}
      >
        {collaborators.map((collaborator, index) => (
          <View key={collaborator.collaboratorCustomerId}>
            {index > 0 && <Divider indent={48} />}
            <CollaboratorRow {...{ collaborator, ...others }} />
          </View>
        ))}
      </SheetScrollView>
    </View>
  );
}

function CollaboratorRow({ collaborator, isGuest, tell, close }: Shared & { collaborator: Collaborator }) {
  const dispatch = useAppDispatch();
  const [isLeaving, setIsLeaving] = useState(false);
  const collaboratorName = textOr(collaborator.fullName, '');
  const { getLocalizedStrings } = getLocalizationManager();

  /** Removed, the row goes with the entry; until then it shows that it is going. */
  async function remove() {
    if (isLeaving) return;
    setIsLeaving(true);
    try {
      await dispatch(removeCollaboratorFromList(collaborator));
    } catch (failure) {
      setIsLeaving(false);
      await close?.();
      tell(getLocalizedConstants().PERMANENT_SHARING_UNABLE_TO_REMOVE_COLLABORATOR_FROM_LIST);
      dispatch(sendDump('Remove collaborator from list failure', failure));
    }
  }

  return (
    <View style={styles().row}>
      <View
        style={styles().details}
        accessible
        accessibilityLabel={getLocalizedStrings('NSL_permanentSharingCollaboratorName', { collaboratorName })}
      >
        <View style={styles().avatar}>
          <Text style={styles().initial} allowFontScaling={false}>
            {[...collaboratorName][0]}
          </Text>
        </View>
        <Text style={styles().name}>{collaboratorName}</Text>
      </View>
      {isLeaving && <SmallSpinner />}
      {!isGuest && (
        <ClickableImageIcon
          image="PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON"
          styles={styles().remove}
          accessibilityLabel={buttonLabel(
            getLocalizedStrings('NSL_permanentSharingRemoveCollaboratorFromShoppingList', { collaboratorName }),
          )}
          onPress={() => void remove()}
        />
      )}
    </View>
  );
}

const styles = themed((theme) => ({
  // As high as its rows, or as what the others leave free of the sheet, but never less than the first.
  list: { flexGrow: 1 },
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12, paddingHorizontal: 16 },
  details: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  avatar: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    marginEnd: 12,
    borderRadius: 15,
    backgroundColor: '#8f8f8f',
  },
  initial: { color: 'white', fontFamily: theme.fontFamilyBold, fontSize: 15, lineHeight: 20 },
  name: {
    flexShrink: 1,
    color: theme.pitchBlackColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 15,
    lineHeight: 20,
  },
  remove: { marginStart: 8 },
}));
