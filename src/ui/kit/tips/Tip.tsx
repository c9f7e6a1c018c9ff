import { useEffect, useId } from 'react';
import { useSelector } from 'react-redux';
import { dismissTooltip, loadTooltip } from '~/actions/tips/tooltips';
import { featureStore } from '~/core/features/current';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { isTooltipBlockedSelector, nextTooltipTargetSelector } from '~/selectors/tooltips';
import { ActionType } from '~/state/actionTypes';
import type { IAppState } from '~/state/state';
import {
  getTooltipableComponents,
  registerTooltipableComponent,
  type TooltipDismissal,
  type TooltipTarget,
  unregisterTooltip,
} from '~/state/tooltipInfo';
import { useAppDispatch, useServices } from '../appStore';
import { useLayersAbove } from '../ModalLayer';
import { useIsTabOpen } from '../tabContext';
import { useIsFieldOpen } from '../text/openFields';
import { Text } from '../text/Text';
import { useRunAfterClose } from '../useRunAfterClose';
import { useTimer } from '../useTimer';
import { type Anchor, TooltipBubble } from './TooltipBubble';

type Props = {
  staticId: TooltipTarget;
  /** The control that the tip explains, a sibling of this component. */
  anchor: Anchor;
  /** The control's own action: the control can be tapped while its tip is open. */
  onPress: () => void;
  /** Runs when the customer taps the tip, after it has closed. */
  tooltipDismissAction?: () => void;
};

/**
 * Shows a control's tips. `selectors/tooltips.ts` decides which tip is next, and when.
 *
 *     <TouchableOpacity ref={button} onPress={share}>…</TouchableOpacity>
 *     <Tip staticId={TOOLTIP_TARGET_ID.SHARE_ICON} anchor={button} onPress={share} tooltipDismissAction={share} />
 */
export function Tip(props: Props) {
  const isEnabled = useSelector(isTooltipEnabled);
  return useIsTabOpen() && isEnabled ? <EnabledTip {...props} /> : null;
}

const isTooltipEnabled = (state: IAppState) => featureStore().isTooltipEnabledSelector(state);

/** Long enough to read the longest tip. */
const TIP_TIMEOUT_MS = 8000;

function EnabledTip({ staticId, anchor, onPress, tooltipDismissAction }: Props) {
  const dispatch = useAppDispatch();
  const { clock } = useServices();
  const id = `${staticId}_${useId()}`;
  useEffect(() => {
    dispatch(registerTooltipableComponent({ id, staticId }));
    return () => void dispatch(unregisterTooltip(id));
  }, [dispatch, id, staticId]);

  const tooltip = useSelector((state: IAppState) => getTooltipableComponents(state)[id]?.tooltipContent);
  const isShown = tooltip !== undefined;
  const isNext = useSelector((state: IAppState) => nextTooltipTargetSelector(state, clock.now()) === staticId);
  // The tip's own bubble is a layer, too.
  const isCovered = useLayersAbove() > (isShown ? 1 : 0);
  const isTyping = useIsFieldOpen();
  useEffect(() => {
    if (isNext && !isCovered && !isTyping) void dispatch(loadTooltip(staticId));
  }, [dispatch, staticId, isNext, isCovered, isTyping]);

  const dismiss = (type: TooltipDismissal) => void dispatch(dismissTooltip(id, type));
  const mustClose = useSelector(isTooltipBlockedSelector) || isCovered;
  const runAfterClose = useRunAfterClose(isShown);
  const timer = useTimer();
  useEffect(() => {
    if (!isShown) return timer.stop();
    if (mustClose) void dispatch(dismissTooltip(id, ActionType.DISMISS_TOOLTIP_PASSIVELY));
    else timer.start(() => void dispatch(dismissTooltip(id, ActionType.TIMED_DISMISS_TOOLTIP)), TIP_TIMEOUT_MS);
  }, [dispatch, id, isShown, mustClose, timer]);

  return (
    <TooltipBubble
      anchor={anchor}
      isVisible={isShown}
      yOffset={tooltip?.customizedYOffset}
      onClose={() => dismiss(ActionType.DISMISS_TOOLTIP)}
      onPressBubble={() => {
        runAfterClose(tooltipDismissAction);
        dismiss(ActionType.DISMISS_TOOLTIP);
      }}
      onPressAnchor={() => {
        runAfterClose(onPress);
        dismiss(ActionType.COMPLETE_TOOLTIP_ACTION);
      }}
    >
      <Text style={styles().text}>{tooltip && getLocalizationManager().getLocalizedStrings(tooltip.contentId)}</Text>
    </TooltipBubble>
  );
}

const styles = themed((theme) => ({ text: { color: theme.tooltipTextColor, lineHeight: 20 } }));
