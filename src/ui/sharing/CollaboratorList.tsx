import { useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { sendDump } from '~/actions/metrics/sendDump';
import { removeCollaboratorFromList } from '~/actions/sharing/collaborators';
import { isWithin, systemClock } from '~/platform/time';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import type { Collaborator } from '~/sdk/model/metadata';
import { stringOr } from '~/sdk/model/reading';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ClickableImageIcon } from '~/ui/kit/ImageIcon';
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
/** A tap within this time after a row has disappeared was probably meant for that row. */
const REACTION_TIME_MS = 600;

export function CollaboratorList({
  collaborators,
  ...others
}: CollaboratorProps & { collaborators: readonly Collaborator[] }) {
  const { isScrollEnabled, enableBottomSheetSwipe } = others;
  const hasJustMoved = useHasJustMoved(collaborators.length);
  const [rowsHeight, setRowsHeight] = useState(0);
  const textSizeFactor = useTextSizeFactor(MAX_TEXT_SCALE);
  const maxListHeight = collaborators.length > UNCAPPED_ROW_COUNT ? 170 * textSizeFactor : Number.POSITIVE_INFINITY;
  return (
    <View style={[styles().list, { flexBasis: 40 * textSizeFactor, maxHeight: Math.min(rowsHeight, maxListHeight) }]}>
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
            <CollaboratorRow {...{ collaborator, hasJustMoved, ...others }} />
          </View>
        ))}
      </SheetScrollView>
    </View>
  );
}

/** The returned function checks whether the rows have just moved, because one was added or removed. */
function useHasJustMoved(rowCount: number): () => boolean {
  const last = useRef({ rowCount, movedAt: Number.NEGATIVE_INFINITY });
  useLayoutEffect(() => {
    if (rowCount !== last.current.rowCount) last.current = { rowCount, movedAt: systemClock.now() };
  }, [rowCount]);
  return () => isWithin(REACTION_TIME_MS, last.current.movedAt);
}

function CollaboratorRow({
  collaborator,
  hasJustMoved,
  isGuest,
  showMessage,
  close,
}: CollaboratorProps & { collaborator: Collaborator; hasJustMoved: () => boolean }) {
  const dispatch = useAppDispatch();
  const [isRemoving, setIsRemoving] = useState(false);
  const collaboratorName = stringOr(collaborator.fullName, '');
  const { getLocalizedStrings } = getLocalizationManager();

  /** On success the row disappears with its collaborator, so the spinner only stops on failure. */
  async function remove() {
    // Removing needs no confirmation, so the second half of a double tap must not hit the next collaborator.
    if (isRemoving || hasJustMoved()) return;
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
          onPress={() => void remove()}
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
