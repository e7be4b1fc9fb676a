import type { NativeGesture } from './NativeGesture.web';

export interface Drag {
  translationX: number; // points since the finger came down
  translationY: number;
  velocityX: number; // points a second
  velocityY: number;
  absoluteX: number; // in the window
  absoluteY: number;
}

export interface DragStart extends Drag {
  y: number; // in what is dragged
}

/** One number allows the way back without end; two bound both ways. */
type Bounds = number | [start: number, end: number];

const isBeyond = (way: number, bounds: Bounds | undefined): boolean => {
  if (bounds === undefined) return false;
  if (typeof bounds === 'number') return bounds < 0 ? way < bounds : way > bounds;
  return way < bounds[0] || way > bounds[1];
};

const steady = 10; // points that a finger may move before a long press counts

/** What a finger or the mouse must do to drag something, and what happens then. */
export class PanGesture {
  isEnabled = true;
  holdingTime = 0; // ms
  readonly blocked: NativeGesture[] = [];
  private activeX?: Bounds;
  private activeY?: Bounds;
  private failY?: Bounds;
  private failX?: Bounds;
  started?: (start: DragStart) => void;
  updated?: (drag: Drag) => void;
  ended?: (drag: Drag, isDone: boolean) => void;
  finalized?: () => void;

  enabled = (isEnabled: boolean) => this.with({ isEnabled });
  activeOffsetX = (activeX: Bounds) => this.with({ activeX });
  activeOffsetY = (activeY: Bounds) => this.with({ activeY });
  failOffsetY = (failY: Bounds) => this.with({ failY });
  failOffsetX = (failX: Bounds) => this.with({ failX });
  activateAfterLongPress = (holdingTime: number) => this.with({ holdingTime });
  onStart = (started: (start: DragStart) => void) => this.with({ started });
  onUpdate = (updated: (drag: Drag) => void) => this.with({ updated });
  onEnd = (ended: (drag: Drag, isDone: boolean) => void) => this.with({ ended });
  onFinalize = (finalized: () => void) => this.with({ finalized });

  blocksExternalGesture(native: NativeGesture): this {
    this.blocked.push(native);
    return this;
  }

  /** Whether the finger's way so far makes it a drag, or something else for good. */
  judge({ translationX: x, translationY: y }: Drag): 'drag' | 'other' | 'unclear' {
    if (this.holdingTime) return Math.hypot(x, y) > steady ? 'other' : 'unclear';
    if (isBeyond(y, this.failY) || isBeyond(x, this.failX)) return 'other';
    if (this.activeX !== undefined) return isBeyond(x, this.activeX) ? 'drag' : 'unclear';
    const isDrag = this.activeY === undefined ? Math.hypot(x, y) > steady : isBeyond(y, this.activeY);
    return isDrag ? 'drag' : 'unclear';
  }

  private with(settings: object): this {
    return Object.assign(this, settings);
  }
}
