const now = () => Math.floor(Date.now() / 1000);

/** Counts whole seconds by the clock on the wall: scripts stand still in the background. */
export class Timer {
  startTime = 0;
  active = false;
  totalTime = 0;
  ended = false;

  start() {
    this.totalTime = 0;
    this.active = false;
    this.ended = false;
    this.resume();
  }

  resume() {
    if (this.active || this.ended) return;
    this.startTime = now();
    this.active = true;
  }

  pause() {
    if (!this.active || this.ended) return;
    const passed = now() - this.startTime;
    // A clock that was set back must not keep the app open.
    this.totalTime += passed < 0 ? Infinity : passed;
    this.active = false;
  }

  finish() {
    this.pause();
    this.ended = true;
  }
}
