import type { ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import { firstShownListItemIdSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { Tip } from '~/ui/kit/tips/Tip';

type Props = { itemId: string } & Pick<ComponentProps<typeof Tip>, 'anchor' | 'onPress'>;

/** Only the first checkbox of the list has the tip. */
export function CheckboxTip({ itemId, ...box }: Props) {
  const isFirst = useSelector((state: IAppState) => firstShownListItemIdSelector(state) === itemId);
  return isFirst ? <Tip staticId={TOOLTIP_TARGET_ID.CHECKBOX} {...box} /> : null;
}
