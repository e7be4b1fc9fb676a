const textFields =
  'iframe, textarea, [contenteditable], input:not([type="checkbox"], [type="radio"], [type="button"])';

export const isTextField = (element: Element | null): boolean => element?.matches(textFields) ?? false;

/** Phones' fields keep a press to themselves; in browsers what lies around them hears of it, too. */
export function isFieldPressed(): boolean {
  const { event } = window;
  return event?.type === 'click' && event.target instanceof Element && isTextField(event.target);
}

/** Takes the focus from the field that the member writes in, as a phone does when its keyboard goes. */
export function endTyping(): boolean {
  const field = document.activeElement;
  const isTyping = isTextField(field);
  if (isTyping) (field as HTMLElement).blur();
  return isTyping;
}
