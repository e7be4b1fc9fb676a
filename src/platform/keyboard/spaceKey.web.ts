const choices = ['radio', 'checkbox', 'switch', 'tab'].map(role => `[role="${role}"]:not(input)`).join();

// The toolkit presses buttons on Space, but these on Enter alone.
window.addEventListener('keydown', event => {
  const target = event.target as HTMLElement;
  if (event.key !== ' ' || event.defaultPrevented || !target.matches(choices)) return;
  event.preventDefault(); // the page would scroll
  if (!event.repeat) target.click();
});
