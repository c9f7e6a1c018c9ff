import { Component, type ComponentType, type ReactNode } from 'react';

type BoundaryProps = { onError: (error: Error) => void; children: ReactNode };

/** Once a view below it has failed, it shows nothing any more; another `key` begins anew. */
export class ErrorBoundary extends Component<BoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    this.props.onError(error);
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

/** Leaves a view out when drawing it fails, so that the rest of the page goes on; `onError` hears of it once. */
export function withErrorBoundary<P extends object>(View: ComponentType<P>, onError: (error: Error) => void) {
  return function Guarded(props: P) {
    return (
      <ErrorBoundary onError={onError}>
        <View {...props} />
      </ErrorBoundary>
    );
  };
}
