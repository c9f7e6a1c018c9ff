import { useEffect, useRef, useState } from 'react';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { sendDump } from '~/actions/metrics/sendDump';
import { leaveList } from '~/actions/sharing/collaborators';
import { copyListForSending } from '~/actions/sharing/sendList';
import { featureStore } from '~/core/features/current';
import { useInsets } from '~/platform/insets';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { currentListIdSelector } from '~/sdk/state/list';
import { actorRole } from '~/selectors/actorRole';
import {
  currentListCustomerNameSelector,
  customerIdSelector,
  isCurrentListSharedSelector,
} from '~/selectors/currentList';
import { currentListCollaboratorInfoListSelector } from '~/selectors/listMetadata';
import { EVENT } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import type { IAppState } from '~/state/state';
import { setSilentlyLostList } from '~/state/uiState';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { GenericRowPreference } from '~/ui/kit/rows/preferenceRows';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { SheetScrollView } from '~/ui/kit/sheet/SheetScrollView';
import { CollaboratorList } from './CollaboratorList';
import { ShareManagementRow } from './ShareManagementRow';
import { formatDateForPermanentSharingLastShared } from './sharedAt';
import { getLeftShoppingListBannerText } from './sharingBanner';
import {
  FINAL_POSITION,
  getShareLink,
  type SharingSheetProps,
  sendLink,
  useBusyFlag,
  useSharingMessage,
  useSheetListSelector,
  useStateAtOpening,
  useTurnOffSharing,
} from './sheetLogic';
import { Divider } from './sheetParts';

const scope = LIST_PERMANENT_SHARING_SCOPE;

/** Permanent sharing: the owner invites and removes collaborators, and a guest can leave the list. */
export function PermanentSharingBottomSheet({ bannerPaddingTopOffset = 0, close, ...sheet }: SharingSheetProps) {
  const dispatch = useAppDispatch();
  const stateAtOpening = useStateAtOpening(close);
  useCollaborators(stateAtOpening);
  const isGuest = useSheetListSelector(stateAtOpening, isCurrentListSharedSelector);
  const collaborators = useSheetListSelector(stateAtOpening, currentListCollaboratorInfoListSelector);
  useSpaceForCollaborators(collaborators.length);
  const link = getShareLink(stateAtOpening, scope);
  const [wasShared, setWasShared] = useState(link?.shareStatus === 'SHARED' || collaborators.length > 0);
  const isShared = wasShared || collaborators.length > 0;

  const texts = getLocalizedConstants();
  const bottomInset = useInsets().bottom;
  const showMessage = useSharingMessage(bannerPaddingTopOffset || 9);
  const { isTurningOff, turnOff } = useTurnOffSharing({
    scope,
    question: {
      title: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_TITLE,
      message: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_DESC,
      confirm: texts.TURN_OFF_LIST_SHARING_CONFIRM,
      cancel: texts.TURN_OFF_LIST_SHARING_CANCEL,
    },
    showMessage,
    onDone() {
      setWasShared(false);
      void close?.();
    },
  });
  const [isLeaving, trackLeaving] = useBusyFlag();

  async function invite() {
    const isSent = await dispatch(
      sendLink(scope, (event) =>
        event
          .addPageName(PAGE_NAME.NAVIGATION_HEADER)
          .addActorRole(actorRole(stateAtOpening) ?? '')
          .addOwnerCustomerId(customerIdSelector(stateAtOpening))
          .addEventType(EVENT_TYPE.PERMANENT_SHARE),
      ),
    );
    if (!isSent) return showMessage(texts.SHARING_FAILED_MESSAGE);
    await close?.();
  }

  async function sendCopy() {
    await dispatch(copyListForSending());
    await close?.();
  }

  async function leave() {
    if (isLeaving) return;
    dispatch(setSilentlyLostList(currentListIdSelector(stateAtOpening)));
    try {
      await trackLeaving(() => dispatch(leaveList()));
    } catch (failure) {
      dispatch(setSilentlyLostList());
      await close?.();
      showMessage(texts.PERMANENT_SHARING_UNABLE_TO_LEAVE_LIST);
      return dispatch(sendDump('Leave list failure', failure));
    }
    await close?.();
    showMessage(getLeftShoppingListBannerText(currentListCustomerNameSelector(stateAtOpening)));
  }

  const leaveHandlers = useIntendedPress(() => void leave(), { isFinal: true });

  /** Keeps the sheet open if sending fails. */
  const withFailureReport = (task: () => Promise<void>, eventName: string) => () =>
    void task().catch(() => dispatch(sendDump(eventName)));

  const inviteDescription = getShareRowDescription(isGuest, isShared);
  const activateHint = `${texts.ACCESSIBILITY_BUTTON}\n - ${texts.ACCESSIBILITY_DOUBLE_TAP_ACTIVATE}`;
  const newWindowHint = `${activateHint}\n - ${texts.ACCESSIBILITY_OPENS_A_NEW_WINDOW}`;
  const management = isGuest
    ? {
        title: texts.PERMANENT_SHARING_LEAVE_SHOPPING_LIST_TITLE,
        accessibilityLabel: `${texts.PERMANENT_SHARING_LEAVE_SHOPPING_LIST_TITLE}\n - ${activateHint}`,
        isBusy: isLeaving,
        ...leaveHandlers,
      }
    : {
        title: texts.TURN_OFF_PERMANENT_SHARING_TITLE,
        accessibilityLabel: `${texts.TURN_OFF_PERMANENT_SHARING_TITLE}\n - ${texts.TURN_OFF_LIST_SHARING_DESC} - ${newWindowHint}`,
        isBusy: isTurningOff,
        onPress: () => void turnOff(),
      };
  return (
    <SheetScrollView
      contentContainerStyle={[styles().sheet, { paddingBottom: Math.max(20, bottomInset) }]}
      scrollEnabled={sheet.isScrollEnabled}
      enableBottomSheetSwipe={sheet.enableBottomSheetSwipe}
    >
      <GenericRowPreference
        title={texts.PERMANENT_SHARING_INVITE_OTHERS_TITLE}
        titleStyle={styles().link}
        description={inviteDescription}
        accessibilityLabel={`${texts.PERMANENT_SHARING_INVITE_OTHERS_TITLE}\n - ${inviteDescription} - ${newWindowHint}`}
        clickable
        onPress={withFailureReport(invite, 'Sharing failure')}
      />
      {(isGuest || isShared) && (
        <ShareManagementRow
          sharedAt={
            link?.lastSharedAt
              ? formatDateForPermanentSharingLastShared(link.lastSharedAt)
              : texts.PERMANENT_SHARING_SHARED
          }
          {...management}
        />
      )}
      {isShared && collaborators.length > 0 && (
        <CollaboratorList {...{ collaborators, isGuest, showMessage, close, ...sheet }} />
      )}
      <Divider />
      <GenericRowPreference
        title={texts.SEND_A_COPY}
        titleStyle={styles().link}
        description={texts.SEND_A_COPY_DESC}
        accessibilityLabel={`${texts.SEND_A_COPY} - ${texts.SEND_A_COPY_DESC} - ${newWindowHint}`}
        clickable
        onPress={withFailureReport(sendCopy, 'Copy failure')}
      />
      <Divider />
    </SheetScrollView>
  );
}

/** Fetches the collaborators for the v2 API, whose own responses don't include them. The v1 API's do. */
function useCollaborators(stateAtOpening: IAppState): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (featureStore().isListSdkV2Enabled(stateAtOpening))
      dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS)).catch(() => undefined);
  }, [dispatch, stateAtOpening]);
}

/** Raises the sheet if more collaborators arrive after it has opened at the height for one. */
function useSpaceForCollaborators(count: number): void {
  const hasSeveral = count > 1;
  const previous = useRef(hasSeveral);
  useEffect(() => {
    if (hasSeveral && !previous.current) void bottomSheetManager.resizeBottomSheet(FINAL_POSITION);
    previous.current = hasSeveral;
  }, [hasSeveral]);
}

export function getShareRowDescription(isGuest: boolean, isShared: boolean): string {
  const texts = getLocalizedConstants();
  if (isGuest) return texts.PERMANENT_SHARING_VIEW_COLLABORATORS_LIST;
  return isShared ? texts.PERMANENT_SHARING_INVITE_OTHERS_DESC : texts.PERMANENT_SHARING_PRE_SHARE_INVITE_OTHERS_DESC;
}

const styles = themed((theme) => ({
  sheet: { flexGrow: 1 },
  link: { color: theme.clickableTextColor },
}));
