let place: HTMLElement | undefined;

/** Browsers read aloud what changes in a place that is there already; this one nobody sees. */
function placeForTexts(): HTMLElement {
  if (place) return place;
  place = document.createElement('div');
  place.setAttribute('aria-live', 'polite');
  place.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(place);
  return place;
}

const restingTime = 100; // ms until readers know of a new place

export const announce = (text: string): void => {
  const { ownerDocument } = placeForTexts();
  setTimeout(() => placeForTexts().replaceChildren(ownerDocument.createTextNode(text)), restingTime);
};
