import { type ReactElement, useState } from 'react';
import { copyListForSending } from '~/actions/sharing/sendList';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { isOnlineSelector } from '~/sdk/state/network';
import { LIST_ANONYMOUS_READ_ADD_SCOPE } from '~/state/sharing/scopes';
import { useAppDispatch } from '~/ui/kit/appStore';
import { LatencyMetricCollector } from '~/ui/kit/LatencyMetricCollector';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericRowPreference } from '~/ui/kit/rows/preferenceRows';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { formatDateForAnonymousAddLastShared } from './sharedAt';
import {
  getShareLink,
  type SharingSheetProps,
  sendLink,
  useSharingMessage,
  useStateAtOpening,
  useTurnOffSharing,
} from './sheetLogic';
import { Divider, SectionHeading, SheetHeading, SmallSpinner } from './sheetParts';

const scope = LIST_ANONYMOUS_READ_ADD_SCOPE;

/** Sends or turns off a link with which anyone can see the list and add items. */
export function ShareListBottomSheet({ bannerPaddingTopOffset, close, ...sheet }: SharingSheetProps) {
  const dispatch = useAppDispatch();
  const stateAtOpening = useStateAtOpening(close);
  const lastSharedAt = getShareLink(stateAtOpening, scope)?.lastSharedAt;
  const [isShared, setIsShared] = useState(Boolean(lastSharedAt));
  const sharedAt = formatDateForAnonymousAddLastShared(lastSharedAt);
  const texts = getLocalizedConstants();
  const showMessage = useSharingMessage(bannerPaddingTopOffset);
  const { isTurningOff, turnOff } = useTurnOffSharing({
    scope,
    question: {
      title: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_TITLE,
      message: texts.TURN_OFF_LIST_SHARING_CONFIRMATION_DESC,
      confirm: texts.TURN_OFF_LIST_SHARING_CONFIRM,
      cancel: 'Cancel',
    },
    showMessage,
    onDone: () => setIsShared(false),
  });

  async function invite() {
    if (await dispatch(sendLink(scope))) await close?.();
    else showMessage(texts.SHARING_FAILED_MESSAGE);
  }
  /** Keeps the sheet open if sending fails. The customer has already seen an error message. */
  const ignoreErrors = (task: () => Promise<unknown>) => () => void task().catch(() => undefined);

  const newWindowHint = `${texts.ACCESSIBILITY_BUTTON}\n - ${texts.ACCESSIBILITY_OPENS_A_NEW_WINDOW}`;
  const inviteRow = {
    title: texts.INVITE_OTHERS_TITLE,
    description: texts.INVITE_OTHERS_DESC,
    accessibilityLabel: `${texts.INVITE_OTHERS_TITLE}\n - ${texts.INVITE_OTHERS_DESC} - ${newWindowHint}`,
    clickable: true,
    onPress: ignoreErrors(invite),
  };
  const turnOffRow = {
    title: texts.TURN_OFF_LIST_SHARING_TITLE,
    description: texts.TURN_OFF_LIST_SHARING_DESC,
    clickable: true,
    progressIndicator: isTurningOff && <SmallSpinner />,
    onPress: () => void turnOff(),
  };

  function rowsWithCopy(): ReactElement[] {
    const { title, description } = turnOffRow;
    return [
      <SectionHeading key="link" title={texts.SHARE_VIA_LINK} />,
      <GenericRowPreference key="invite" {...inviteRow} />,
      ...(isShared
        ? [
            <Divider key="line" />,
            <GenericRowPreference
              key="off"
              {...turnOffRow}
              title={`${title}\n${sharedAt}`}
              accessibilityLabel={`${title}\n - ${sharedAt}\n - ${description} - ${newWindowHint}`}
            />,
          ]
        : []),
      <SectionHeading key="text" title={texts.SHARE_VIA_TEXT} />,
      <GenericRowPreference
        key="copy"
        title={texts.SEND_A_COPY}
        description={texts.SEND_A_COPY_DESC}
        accessibilityLabel={`${texts.SEND_A_COPY} - ${texts.SEND_A_COPY_DESC}\n - ${texts.ACCESSIBILITY_BUTTON} - ${texts.ACCESSIBILITY_OPENS_A_NEW_WINDOW}`}
        clickable
        onPress={ignoreErrors(async () => {
          await dispatch(copyListForSending());
          await close?.();
        })}
      />,
    ];
  }

  function linkRows(): ReactElement[] {
    const { title } = turnOffRow;
    const canTurnOff = isShared && isOnlineSelector(stateAtOpening);
    const description = canTurnOff ? turnOffRow.description : texts.TURN_OFF_LIST_SHARING_DESC_DISABLED;
    return [
      <GenericRowPreference key="invite" {...inviteRow} leftIcon="SHARE_INVITATION_ICON" />,
      <Divider key="line" />,
      <GenericRowPreference
        key="off"
        {...turnOffRow}
        description={description}
        leftIcon={canTurnOff ? 'TURN_OFF_SHARING_ICON' : 'TURN_OFF_SHARING_DISABLED_ICON'}
        clickable={canTurnOff}
        accessibilityLabel={`${title}\n - ${description}${canTurnOff ? ` - ${newWindowHint}` : ''}`}
      />,
    ];
  }

  const canSendCopy = featureStore().isUvzSendListEnabledSelector(stateAtOpening);
  return (
    <LatencyMetricCollector
      componentName="ShareListBottomSheet"
      getTimestampToHideBottomsheet={bottomSheetManager.getTimestampToHideBottomsheet}
    >
      <GenericBottomSheetList
        {...sheet}
        lists={canSendCopy ? rowsWithCopy() : linkRows()}
        titleElement={
          canSendCopy ? undefined : (
            <SheetHeading title={texts.SHARE_YOUR_LIST} detail={isShared ? sharedAt : texts.NOT_SHARED_YET} />
          )
        }
      />
    </LatencyMetricCollector>
  );
}
