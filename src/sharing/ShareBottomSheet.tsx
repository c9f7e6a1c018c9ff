import { useState } from 'react';
import { shareListWithLink } from '~/actions/sharing/shareList';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import { EVENT } from '~/state/metrics/events';
import { LIST_READ_SCOPE } from '~/state/sharing/scopes';
import { useAppStore, useServices } from '~/uikit/appStore';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import { GenericRowPreference, RowPreference } from '~/uikit/rows/preferenceRows';
import { formatDateForLastShared } from './sharedAt';
import { showSharingBanner } from './sharingBanner';
import { Divider, SheetHeading, SmallSpinner } from './sheetParts';
import { linkOf, type SharingSheetProps, useOpenedState, useTurningOff } from './sheetSteps';

const scope = LIST_READ_SCOPE;
const tell = (message: string) => showSharingBanner(message);

/** A link by which anyone can look at the list. */
export function ShareBottomSheet({ close, ...sheet }: SharingSheetProps) {
  const { dispatch, getState } = useAppStore();
  const { metrics } = useServices();
  const opened = useOpenedState(close);
  const link = linkOf(opened, scope);
  const [isShared, setIsShared] = useState(link?.shareStatus === 'SHARED');
  const texts = getLocalizedConstants();
  const { isTurningOff, turnOff } = useTurningOff({
    scope,
    question: {
      title: '',
      message: texts.DELETE_LIVE_LINK_CONFIRMATION_DESC,
      confirm: texts.DELETE_LINK_TITLE,
      cancel: 'Cancel',
    },
    tell,
    onDone: () => setIsShared(false),
  });

  async function share() {
    await close?.();
    if (linkOf(getState(), scope)) return dispatch(shareListWithLink());
    metrics.startLogQuarn(EVENT.LIVE_SHARE_NO_LINK).recordEvent();
    tell(texts.SHARING_FAILED_MESSAGE);
  }
  const onShare = () => void share().catch(() => undefined);

  const create = (
    <RowPreference title={texts.CREATE_LINK_TITLE} description={texts.CREATE_LIVE_LINK_DESC} onPress={onShare} />
  );
  const copy = (
    <RowPreference title={texts.COPY_LINK_TITLE} description={texts.COPY_LIVE_LINK_DESC} onPress={onShare} />
  );
  const remove = (
    <GenericRowPreference
      title={texts.DELETE_LINK_TITLE}
      titleStyle={styles().remove}
      description={texts.DELETE_LIVE_LINK_DESC}
      accessibilityLabel={`${texts.DELETE_LINK_TITLE}. ${texts.DELETE_LIVE_LINK_DESC}. ${texts.ACCESSIBILITY_BUTTON}`}
      clickable
      progressIndicator={isTurningOff && <SmallSpinner />}
      onPress={() => void turnOff()}
    />
  );
  const rowsOfShared = isOnlineSelector(opened) ? [copy, <Divider key="line" />, remove] : [copy];
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={
        <SheetHeading
          title={texts.SHARE_YOUR_LIST}
          detail={isShared ? formatDateForLastShared(link?.lastSharedAt) : undefined}
          isBeside
        />
      }
      lists={isShared ? rowsOfShared : [create]}
    />
  );
}

const styles = themed((theme) => ({ remove: { color: theme.clickableTextColor, fontSize: 12, lineHeight: 16 } }));
