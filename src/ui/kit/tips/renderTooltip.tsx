import { type ReactElement, type ReactNode, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { TooltipBubble } from './TooltipBubble';

type TooltipOptions = { isVisible: boolean; onClose: () => void; contentStyle?: StyleProp<ViewStyle> };

/** Renders the anchor and, if `isVisible`, a bubble next to it. The next tap anywhere calls `onClose`. */
export const renderTooltip = (content: ReactNode, anchor: ReactNode, options: TooltipOptions): ReactElement => (
  <Tooltip content={content} anchor={anchor} {...options} />
);

type Props = TooltipOptions & { content: ReactNode; anchor: ReactNode };

function Tooltip({ content, anchor, ...bubble }: Props) {
  const anchorView = useRef<View>(null);
  return (
    <>
      <View ref={anchorView} collapsable={false}>
        {anchor}
      </View>
      <TooltipBubble anchor={anchorView} {...bubble}>
        {content}
      </TooltipBubble>
    </>
  );
}
