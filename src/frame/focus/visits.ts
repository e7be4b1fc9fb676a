type Callback = () => void;

/** Tells a screen when it becomes visible and when it is hidden; not when it goes for good. */
export class Visits {
  private visit?: Callback;
  private leave?: Callback;
  private isVisited = false;
  private isLeft = false;

  constructor(private readonly hasFocus: () => boolean) {}

  /** A screen that is shown already is told at once, unless it skips this visit. */
  onStartCallback = (callback: Callback | undefined, skipsThisVisit = false) => {
    this.visit = callback;
    if (this.isVisited || skipsThisVisit || !this.hasFocus()) return;
    this.isVisited = true;
    callback?.();
  };

  onStopCallback = (callback: Callback | undefined) => {
    this.leave = callback;
    if (!this.isVisited || this.isLeft || this.hasFocus()) return;
    this.isLeft = true;
    callback?.();
  };

  focus() {
    if (!this.visit) return;
    this.isVisited = true;
    this.isLeft = false;
    this.visit();
  }

  blur() {
    if (!this.leave) return;
    this.isVisited = false;
    this.isLeft = true;
    this.leave();
  }
}
