import {
  type ComponentProps,
  createContext,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { isOutOfSight } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useAppStore } from '@/store/hooks';
import { baseOf, noteCorrection } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { chooseText, type Draft, isOvertaken, type Wording } from '../editor/chooseText';
import { Header } from './ComposerHeader';

interface Props<T> {
  ask(api: ReturnType<typeof getApi>): PromiseLike<T>;
  /** What was left unsent here, and the newest wording as the form gets it. */
  draftOf(newest: T, state: RootState): Wording & { draft: Draft };
  onGone?(refusal: unknown): void; // the site has it no more, or not for this member
  header: Pick<ComponentProps<typeof Header>, 'title' | 'cancelLabel' | 'postLabel' | 'navigation'>;
  children(newest: T): ReactNode;
}

const noPost = () => {};
const parts = ['text', 'title'] as const;

interface Sending {
  isChecking: boolean; // as good as sending
  /** Sends a correction of what is `written`, unless others have changed the same since the form opened. */
  sendUnlessNewer(written: Partial<Wording>, send: () => void): void;
}

const SendingContext = createContext<Sending>({
  isChecking: false,
  sendUnlessNewer: (_written, send) => send(),
});

/** For forms that edit something, and serve for what is new as well. */
export const useSendUnlessNewer = () => use(SendingContext);

/**
 * Whoever edits something begins with what the site has now. The phone's own record may be days old, and what others, or
 * the member's other devices, have changed since would go back. What they change while the form is open closes it: it opens
 * again with the question which text is meant.
 */
export function NewestFirst<T extends object>({ ask, draftOf, onGone, header, children }: Props<T>) {
  const { global, colors } = useTheme();
  const store = useAppStore();
  const latest = useLatest({ ask, draftOf, onGone });
  const [newest, setNewest] = useState<T>();
  const [turn, setTurn] = useState(0); // of loading
  const [failure, setFailure] = useState<'gone' | 'other'>();
  const [isChecking, setChecking] = useState(false);
  const isHere = useRef(true);
  const load = useCallback(async () => {
    try {
      const answer = await latest.current.ask(getApi(store.getState().config));
      if (!isHere.current) return;
      const { draft, ...wording } = latest.current.draftOf(answer, store.getState());
      await chooseText(draft, wording, store.getState());
      setNewest(answer);
    } catch (error) {
      const isGone = isOutOfSight(error);
      setFailure(isGone ? 'gone' : 'other');
      if (isGone) latest.current.onGone?.(error);
    }
  }, [latest, store]);
  useEffect(() => {
    isHere.current = true;
    const frame = requestAnimationFrame(() => void load());
    return () => {
      isHere.current = false;
      cancelAnimationFrame(frame);
    };
  }, [load, turn]);

  const sending = useMemo(() => {
    const wordingOf = (record: T): Wording => latest.current.draftOf(record, store.getState());
    const readBefore = (): Partial<Wording> => (newest ? wordingOf(newest) : {});
    const isNewer = async (written: Partial<Wording>) => {
      const before = readBefore();
      const now = wordingOf(await latest.current.ask(getApi(store.getState().config)));
      return parts.some(name =>
        isOvertaken(written[name], baseOf(store.getState(), before[name], now[name]), now[name]),
      );
    };
    const note = (written: Partial<Wording>) => {
      const before = readBefore();
      for (const name of parts) {
        const [begunOn, text] = [before[name], written[name]];
        if (begunOn !== undefined && text !== undefined) noteCorrection(store.getState(), begunOn, text);
      }
    };
    const sendUnlessNewer = async (written: Partial<Wording>, send: () => void) => {
      if (written.text === undefined && written.title === undefined) return send();
      setChecking(true);
      const hasToChoose = await isNewer(written).catch(() => false); // what is wrong, the sending tells
      if (!isHere.current) return;
      setChecking(false);
      if (!hasToChoose) {
        note(written);
        return send();
      }
      setNewest(undefined); // the form leaves its draft
      setTurn(before => before + 1);
    };
    return {
      isChecking,
      sendUnlessNewer: (...given: Parameters<typeof sendUnlessNewer>) => void sendUnlessNewer(...given),
    };
  }, [isChecking, newest, latest, store]);

  if (newest) return <SendingContext value={sending}>{children(newest)}</SendingContext>;
  return (
    <View style={[global.container, { backgroundColor: colors.bodyFrontBg }]}>
      <Header {...header} isWaiting handleSubmit={noPost} />
      {failure === 'gone' ? (
        <GoneNotice />
      ) : failure ? (
        <ListFailure
          t={t}
          onRetry={() => {
            setFailure(undefined);
            void load();
          }}
        />
      ) : (
        <ActivityIndicator color={colors.textIconColor} style={styles.waiting} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 40 },
});
