import { useEffect, useState } from 'react';

import { keyboard } from '@/platform/keyboard';

import { usePrevious } from '../sharedHooks/sharedHooks';

const pause = 300; // ms without a change, after which the text counts

interface Options {
  searchTerm?: string;
  setSearchTerm(text: string): void;
  searchToggled?: boolean;
  searchOpenedCallback?(): void;
  searchClosedCallback?(): void;
}

/** The text of a search field, handed to its owner at each pause in typing. */
export function useSearchField(options: Options) {
  const { searchTerm, searchToggled } = options;
  const [commit] = useState(() => options.setSearchTerm);
  const [text, setText] = useState(searchTerm ?? '');
  const [isFocused, setFocused] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => commit(text), pause);
    return () => clearTimeout(timer);
  }, [text, commit]);
  useEffect(() => keyboard.on('didHide', () => keyboard.dismiss()), []);

  const wasToggled = usePrevious(searchToggled);
  useEffect(() => {
    if (searchToggled && !wasToggled) options.searchOpenedCallback?.();
    else if (text === '' && !isFocused && (searchTerm || wasToggled)) options.searchClosedCallback?.();
    // oxlint-disable-next-line react/exhaustive-deps -- Asked for when one of these two changes, not at each drawing.
  }, [searchToggled, text]);
  return { text, setText, isFocused, setFocused };
}
