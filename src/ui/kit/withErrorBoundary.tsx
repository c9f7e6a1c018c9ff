import { Component, type ComponentType, type ReactNode } from 'react';

type BoundaryProps = { onError: (error: Error) => void; children: ReactNode };

/** Renders nothing once a view inside has thrown. To try again, change its `key`. */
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

/** Removes a view that throws while rendering, and calls `onError` once. The rest of the page keeps working. */
export function withErrorBoundary<P extends object>(View: ComponentType<P>, onError: (error: Error) => void) {
  return function Guarded(props: P) {
    return (
      <ErrorBoundary onError={onError}>
        <View {...props} />
      </ErrorBoundary>
    );
  };
}
