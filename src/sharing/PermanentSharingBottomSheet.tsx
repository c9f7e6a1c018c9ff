import { useEffect, useState } from 'react';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { sendDump } from '~/actions/metrics/sendDump';
import { leaveList } from '~/actions/sharing/collaborators';
import { copyListForSending } from '~/actions/sharing/sendList';
import { featureStore } from '~/core/features/current';
import { useInsets } from '~/platform/insets';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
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
import { useAppDispatch } from '~/uikit/appStore';
import { GenericRowPreference } from '~/uikit/rows/preferenceRows';
import { SheetScrollView } from '~/uikit/sheet/SheetScrollView';
import { CollaboratorList } from './CollaboratorList';
import { ShareManagementRow } from './ShareManagementRow';
import { formatDateForPermanentSharingLastShared } from './sharedAt';
import { showSharingBanner } from './sharingBanner';
import { Divider } from './sheetParts';
import {
  linkOf,
  type SharingSheetProps,
  sendLink,
  useBusy,
  useOfOpenedList,
  useOpenedState,
  useTurningOff,
} from './sheetSteps';

const scope = LIST_PERMANENT_SHARING_SCOPE;

/** People who shop from the list for good: invited by its owner, who can remove them; they can leave. */
export function PermanentSharingBottomSheet({ bannerPaddingTopOffset = 0, close, ...sheet }: SharingSheetProps) {
  const dispatch = useAppDispatch();
  const opened = useOpenedState(close);
  useCollaborators(opened);
  const isGuest = useOfOpenedList(opened, isCurrentListSharedSelector);
  const collaborators = useOfOpenedList(opened, currentListCollaboratorInfoListSelector);
  const link = linkOf(opened, scope);
  const [wasShared, setWasShared] = useState(link?.shareStatus === 'SHARED' || collaborators.length > 0);
  const isShared = wasShared || collaborators.length > 0;

  const texts = getLocalizedConstants();
  const homeIndicator = useInsets().bottom;
  const tell = (message: string) => showSharingBanner(message, bannerPaddingTopOffset || 9, 15);
  const { isTurningOff, turnOff } = useTurningOff({
    scope,
    question: {
      title: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_TITLE,
      message: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_DESC,
      confirm: texts.TURN_OFF_LIST_SHARING_CONFIRM,
      cancel: texts.TURN_OFF_LIST_SHARING_CANCEL,
    },
    tell,
    onDone() {
      setWasShared(false);
      void close?.();
    },
  });
  const [isLeaving, whileLeaving] = useBusy();

  async function invite() {
    const isSent = await dispatch(
      sendLink(scope, (event) =>
        event
          .addPageName(PAGE_NAME.NAVIGATION_HEADER)
          .addActorRole(actorRole(opened) ?? '')
          .addOwnerCustomerId(customerIdSelector(opened))
          .addEventType(EVENT_TYPE.PERMANENT_SHARE),
      ),
    );
    if (!isSent) return tell(texts.SHARING_FAILED_MESSAGE);
    await close?.();
  }

  async function sendCopy() {
    await dispatch(copyListForSending());
    await close?.();
  }

  async function leave() {
    if (isLeaving) return;
    try {
      await whileLeaving(() => dispatch(leaveList()));
    } catch (failure) {
      await close?.();
      tell(texts.PERMANENT_SHARING_UNABLE_TO_LEAVE_LIST);
      return dispatch(sendDump('Leave list failure', failure));
    }
    await close?.();
    tell(getLeftShoppingListBannerText(currentListCustomerNameSelector(opened)));
  }

  /** The sheet stays when nothing was sent. */
  const orTell = (step: () => Promise<void>, eventName: string) => () =>
    void step().catch(() => dispatch(sendDump(eventName)));

  const invitation = getShareRowDescription(isGuest, isShared);
  const activates = `${texts.ACCESSIBILITY_BUTTON}\n - ${texts.ACCESSIBILITY_DOUBLE_TAP_ACTIVATE}`;
  const opensWindow = `${activates}\n - ${texts.ACCESSIBILITY_OPENS_A_NEW_WINDOW}`;
  const management = isGuest
    ? {
        title: texts.PERMANENT_SHARING_LEAVE_SHOPPING_LIST_TITLE,
        accessibilityLabel: `${texts.PERMANENT_SHARING_LEAVE_SHOPPING_LIST_TITLE}\n - ${activates}`,
        isBusy: isLeaving,
        onPress: () => void leave(),
      }
    : {
        title: texts.TURN_OFF_PERMANENT_SHARING_TITLE,
        accessibilityLabel: `${texts.TURN_OFF_PERMANENT_SHARING_TITLE}\n - ${texts.TURN_OFF_LIST_SHARING_DESC} - ${opensWindow}`,
        isBusy: isTurningOff,
        onPress: () => void turnOff(),
      };
  return (
    <SheetScrollView
      contentContainerStyle={[styles().sheet, { paddingBottom: Math.max(20, homeIndicator) }]}
      scrollEnabled={sheet.isScrollEnabled}
      enableBottomSheetSwipe={sheet.enableBottomSheetSwipe}
    >
      <GenericRowPreference
        title={texts.PERMANENT_SHARING_INVITE_OTHERS_TITLE}
        titleStyle={styles().link}
        description={invitation}
        accessibilityLabel={`${texts.PERMANENT_SHARING_INVITE_OTHERS_TITLE}\n - ${invitation} - ${opensWindow}`}
        clickable
        onPress={orTell(invite, 'Sharing failure')}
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
        <CollaboratorList {...{ collaborators, isGuest, tell, close, ...sheet }} />
      )}
      <Divider />
      <GenericRowPreference
        title={texts.SEND_A_COPY}
        titleStyle={styles().link}
        description={texts.SEND_A_COPY_DESC}
        accessibilityLabel={`${texts.SEND_A_COPY} - ${texts.SEND_A_COPY_DESC} - ${opensWindow}`}
        clickable
        onPress={orTell(sendCopy, 'Copy failure')}
      />
      <Divider />
    </SheetScrollView>
  );
}

/** The second interface of the service never tells who else shops from a list: the first does. */
function useCollaborators(opened: IAppState): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (featureStore().isListSdkV2Enabled(opened))
      dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS)).catch(() => undefined);
  }, [dispatch, opened]);
}

export function getShareRowDescription(isGuest: boolean, isShared: boolean): string {
  const texts = getLocalizedConstants();
  if (isGuest) return texts.PERMANENT_SHARING_VIEW_COLLABORATORS_LIST;
  return isShared ? texts.PERMANENT_SHARING_INVITE_OTHERS_DESC : texts.PERMANENT_SHARING_PRE_SHARE_INVITE_OTHERS_DESC;
}

export const getLeftShoppingListBannerText = (customerName: string | undefined): string =>
  customerName === undefined
    ? getLocalizedConstants().PERMANENT_SHARING_GENERIC_LEFT_SHOPPING_LIST
    : getLocalizationManager().getLocalizedStrings('NSL_permanentSharingLeftShoppingList', { customerName });

const styles = themed((theme) => ({
  sheet: { flexGrow: 1 },
  link: { color: theme.clickableTextColor },
}));
