import type { NativeScrollEvent } from 'react-native';

export type ScrollMetrics = Pick<NativeScrollEvent, 'layoutMeasurement' | 'contentSize' | 'contentOffset'>;

/** Tracks the scroll direction, and the distance since it last changed. */
export class ScrollDirectionTracker {
  direction: 'Up' | 'Down' | undefined;
  offsetY = 0;
  /** Negative on the way up. */
  relativeOffsetY = 0;
  private referenceY = 0;

  setReferenceY(y: number): void {
    this.referenceY = y;
  }

  onChange({ layoutMeasurement, contentSize, contentOffset: { y } }: ScrollMetrics): void {
    const isOverscrolled = y < 0 || layoutMeasurement.height + y >= contentSize.height;
    if (isOverscrolled) return;
    const direction = this.offsetY > y ? 'Up' : 'Down';
    if (direction !== this.direction) this.setReferenceY(this.offsetY);
    this.direction = direction;
    this.offsetY = y;
    this.relativeOffsetY = y - this.referenceY;
  }
}
