import { useState } from 'react';
import { View } from 'react-native';
import { sendDump } from '~/actions/metrics/sendDump';
import { removeCollaboratorFromList } from '~/actions/sharing/collaborators';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import type { Collaborator } from '~/sdk/model/metadata';
import { stringOr } from '~/sdk/model/reading';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ClickableImageIcon } from '~/ui/kit/ImageIcon';
import { PositionRecorder, useIntendedPress } from '~/ui/kit/intendedTaps';
import { SheetScrollView } from '~/ui/kit/sheet/SheetScrollView';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { MAX_TEXT_SCALE, useTextSizeFactor } from '~/ui/kit/text/textSizeFactor';
import { Divider, SmallSpinner } from './sheetParts';

type CollaboratorProps = Partial<SheetContentProps> & {
  /** `true` if another customer owns the list. A guest sees the collaborators but can't remove any. */
  isGuest: boolean;
  showMessage: (message: string) => void;
};

const UNCAPPED_ROW_COUNT = 2;

export function CollaboratorList({
  collaborators,
  ...others
}: CollaboratorProps & { collaborators: readonly Collaborator[] }) {
  const { isScrollEnabled, enableBottomSheetSwipe } = others;
  const [rowsHeight, setRowsHeight] = useState(0);
  const textSizeFactor = useTextSizeFactor(MAX_TEXT_SCALE);
  const maxListHeight = collaborators.length > UNCAPPED_ROW_COUNT ? 170 * textSizeFactor : Number.POSITIVE_INFINITY;
  return (
    <View style={[styles().list, { flexBasis: 40 * textSizeFactor, maxHeight: Math.min(rowsHeight, maxListHeight) }]}>
      <PositionRecorder causes={[collaborators.length]} />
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

function CollaboratorRow({
  collaborator,
  isGuest,
  showMessage,
  close,
}: CollaboratorProps & { collaborator: Collaborator }) {
  const dispatch = useAppDispatch();
  const [isRemoving, setIsRemoving] = useState(false);
  const collaboratorName = stringOr(collaborator.fullName, '');
  const { getLocalizedStrings } = getLocalizationManager();

  /** On success the row disappears with its collaborator, so the spinner only stops on failure. */
  async function remove() {
    if (isRemoving) return;
    setIsRemoving(true);
    try {
      await dispatch(removeCollaboratorFromList(collaborator));
    } catch (failure) {
      setIsRemoving(false);
      await close?.();
      showMessage(getLocalizedConstants().PERMANENT_SHARING_UNABLE_TO_REMOVE_COLLABORATOR_FROM_LIST);
      dispatch(sendDump('Remove collaborator from list failure', failure));
    }
  }

  const pressHandlers = useIntendedPress(() => void remove(), { isFinal: true });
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
      {isRemoving && <SmallSpinner />}
      {!isGuest && (
        <ClickableImageIcon
          image="PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON"
          styles={styles().remove}
          accessibilityLabel={buttonLabel(
            getLocalizedStrings('NSL_permanentSharingRemoveCollaboratorFromShoppingList', { collaboratorName }),
          )}
          {...pressHandlers}
        />
      )}
    </View>
  );
}

const styles = themed((theme) => ({
  // As high as its rows, or as the sheet's free space if that is less, but at least one row.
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
