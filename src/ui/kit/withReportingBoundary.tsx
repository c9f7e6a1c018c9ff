import { type ComponentType, useState } from 'react';
import { recordRenderFailure } from '~/actions/metrics/sdkEvents';
import { useAppDispatch } from './appStore';
import { withErrorBoundary } from './withErrorBoundary';

/** Like `withErrorBoundary`, but records the error under the view's name. */
export function withReportingBoundary<P extends object>(viewName: string, View: ComponentType<P>) {
  return function Reporting(props: P) {
    const dispatch = useAppDispatch();
    const [Guarded] = useState(() =>
      withErrorBoundary(View, (error) => dispatch(recordRenderFailure(viewName, error))),
    );
    return <Guarded {...props} />;
  };
}
