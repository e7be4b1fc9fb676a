/** The browser's own scrolling within an element, which a drag around it can hold back. */
export class NativeGesture {
  private element?: HTMLElement;

  takePlaceIn(element: HTMLElement | undefined): void {
    this.element = element;
  }

  /** While it is held back, only a finger that moves up scrolls. */
  holdBack(isHeld: boolean): void {
    if (this.element) this.element.style.touchAction = isHeld ? 'pan-down' : ''; // named after the way of the view
  }
}
