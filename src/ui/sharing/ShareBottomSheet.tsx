import { useState } from 'react';
import { shareListWithLink } from '~/actions/sharing/shareList';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import { EVENT } from '~/state/metrics/events';
import { LIST_READ_SCOPE } from '~/state/sharing/scopes';
import { useAppStore, useServices } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericRowPreference, RowPreference } from '~/ui/kit/rows/preferenceRows';
import { formatDateForLastShared } from './sharedAt';
import {
  getShareLink,
  type SharingSheetProps,
  useSharingMessage,
  useStateAtOpening,
  useTurnOffSharing,
} from './sheetLogic';
import { Divider, SheetHeading, SmallSpinner } from './sheetParts';

const scope = LIST_READ_SCOPE;

/** Shares or deletes a read-only link to the list. */
export function ShareBottomSheet({ close, ...sheet }: SharingSheetProps) {
  const { dispatch, getState } = useAppStore();
  const { metrics } = useServices();
  const stateAtOpening = useStateAtOpening(close);
  const link = getShareLink(stateAtOpening, scope);
  const [isShared, setIsShared] = useState(link?.shareStatus === 'SHARED');
  const texts = getLocalizedConstants();
  const showMessage = useSharingMessage();
  const { isTurningOff, turnOff } = useTurnOffSharing({
    scope,
    question: {
      title: '',
      message: texts.DELETE_LIVE_LINK_CONFIRMATION_DESC,
      confirm: texts.DELETE_LINK_TITLE,
      cancel: 'Cancel',
    },
    showMessage,
    onDone: () => setIsShared(false),
  });

  async function share() {
    await close?.();
    if (getShareLink(getState(), scope)) return dispatch(shareListWithLink());
    metrics.startLogQuarn(EVENT.LIVE_SHARE_NO_LINK).recordEvent();
    showMessage(texts.SHARING_FAILED_MESSAGE);
  }
  const onShare = () => void share().catch(() => undefined);

  const createLinkRow = (
    <RowPreference title={texts.CREATE_LINK_TITLE} description={texts.CREATE_LIVE_LINK_DESC} onPress={onShare} />
  );
  const copyLinkRow = (
    <RowPreference title={texts.COPY_LINK_TITLE} description={texts.COPY_LIVE_LINK_DESC} onPress={onShare} />
  );
  const deleteLinkRow = (
    <GenericRowPreference
      title={texts.DELETE_LINK_TITLE}
      titleStyle={styles().deleteLinkRow}
      description={texts.DELETE_LIVE_LINK_DESC}
      accessibilityLabel={`${texts.DELETE_LINK_TITLE}. ${texts.DELETE_LIVE_LINK_DESC}. ${texts.ACCESSIBILITY_BUTTON}`}
      clickable
      progressIndicator={isTurningOff && <SmallSpinner />}
      onPress={() => void turnOff()}
    />
  );
  const sharedRows = isOnlineSelector(stateAtOpening)
    ? [copyLinkRow, <Divider key="line" />, deleteLinkRow]
    : [copyLinkRow];
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={
        <SheetHeading
          title={texts.SHARE_YOUR_LIST}
          detail={isShared ? formatDateForLastShared(link?.lastSharedAt) : undefined}
          isInline
        />
      }
      lists={isShared ? sharedRows : [createLinkRow]}
    />
  );
}

const styles = themed((theme) => ({
  deleteLinkRow: { color: theme.clickableTextColor, fontSize: 12, lineHeight: 16 },
}));
