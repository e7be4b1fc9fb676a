const holdingTime = 600; // ms, more than any control asks for

// The toolkit knows no long press by keys. The menu key, or Shift and F10, lays a finger on what has the focus.
window.addEventListener('keydown', event => {
  const isMenuKey = event.key === 'ContextMenu' || (event.key === 'F10' && event.shiftKey);
  const target = event.target as HTMLElement;
  if (!isMenuKey || event.repeat || event.defaultPrevented || !target.matches('[tabindex="0"]:not(input)'))
    return;
  event.preventDefault(); // the browser has a menu of its own
  const { left, top, width, height } = target.getBoundingClientRect();
  const touch = { bubbles: true, clientX: left + width / 2, clientY: top + height / 2 };
  target.dispatchEvent(new MouseEvent('mousedown', { ...touch, buttons: 1 }));
  setTimeout(() => target.dispatchEvent(new MouseEvent('mouseup', touch)), holdingTime);
});
