/** What is typed on keys from now on, until it is asked for. */
export function catchKeys(): () => string {
  let letters = '';
  const hear = (event: KeyboardEvent) => {
    const isLetter = event.key.length === 1 && !event.ctrlKey && !event.metaKey;
    if (!isLetter && event.key !== 'Backspace') return;
    event.preventDefault();
    letters = isLetter ? letters + event.key : letters.slice(0, -1);
  };
  window.addEventListener('keydown', hear);
  return () => {
    window.removeEventListener('keydown', hear);
    const caught = letters;
    letters = '';
    return caught;
  };
}
