import {
  type ComponentType,
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';

import type { Size } from '@/platform/types';

import { holdsText } from './html';

interface Held {
  text: string; // HTML
  dimensions: Size; // of the editor's content
}

const nothing: Held = { text: '', dimensions: { width: 0, height: 0 } };

/** What the editor of a screen last reported, for the controls around it. */
class RichTextState {
  private held = nothing;
  private readonly listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  read = () => this.held;

  change(next: Partial<Held>) {
    this.held = { ...this.held, ...next };
    for (const tell of this.listeners) tell();
  }

  setText = (text: string) => {
    if (text !== this.held.text) this.change({ text });
  };

  setDimensions = (dimensions: Size) => {
    const { width, height } = this.held.dimensions;
    if (width !== dimensions.width || height !== dimensions.height) this.change({ dimensions });
  };
}

/** Outside any provider an editor still edits, but nobody hears of it. */
class UnheardState extends RichTextState {
  override change() {}
}

const RichTextContext = createContext<RichTextState>(new UnheardState());

export function RichTextProvider({ children }: { children: ReactNode }) {
  const [state] = useState(() => new RichTextState());
  return <RichTextContext value={state}>{children}</RichTextContext>;
}

export const withRichText = <P extends object>(Screen: ComponentType<P>): ComponentType<P> =>
  function WithRichText(props: P) {
    return (
      <RichTextProvider>
        <Screen {...props} />
      </RichTextProvider>
    );
  };

function useHeld<T>(select: (held: Held) => T): T {
  const { subscribe, read } = useContext(RichTextContext);
  const selected = () => select(read());
  return useSyncExternalStore(subscribe, selected, selected);
}

/** With an initial text the held one begins with it: before anybody keeps what the page holds. */
export function useRichText(initialText?: string) {
  const state = useContext(RichTextContext);
  const held = useHeld(useCallback((all: Held) => all, []));
  useLayoutEffect(() => {
    if (initialText !== undefined) state.setText(initialText);
  }, [state, initialText]);
  return useMemo(
    () => ({ ...held, setText: state.setText, setDimensions: state.setDimensions }),
    [held, state],
  );
}

export const useSetText = () => {
  const { setText } = useContext(RichTextContext);
  return useMemo(() => ({ setText }), [setText]);
};

/** For those who need the text once, and don't follow it. */
export const useReadText = (): (() => string) => {
  const { read } = useContext(RichTextContext);
  return useCallback(() => read().text, [read]);
};

export const useRichTextHeight = (): number => useHeld(({ dimensions }) => dimensions.height);
export const useRichTextIsActive = (): boolean => useHeld(({ text }) => holdsText(text));
