import { UIManager } from 'react-native';

const usual = UIManager.measure;

/**
 * The toolkit walks from each view that wants to know its size up to the page, and again from the view's parent: ten
 * thousand questions to the browser at a start. It stands in its parent, as nearly every view does: three are enough.
 */
UIManager.measure = (view, answer) => {
  const element = view as unknown as HTMLElement | null;
  const parent = element?.parentElement;
  if (!element || !parent || element.offsetParent !== parent) return usual(view, answer);
  setTimeout(() => {
    if (!element.isConnected) return;
    const x = element.offsetLeft + parent.clientLeft - parent.scrollLeft;
    const y = element.offsetTop + parent.clientTop - parent.scrollTop;
    const { left, top } = element.getBoundingClientRect();
    answer(x, y, element.offsetWidth, element.offsetHeight, left, top);
  }, 0);
};
